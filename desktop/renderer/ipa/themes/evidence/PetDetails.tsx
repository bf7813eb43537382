/*
 * Shows what is known of a traced personal theme: whose it is, how much evidence it has, its
 * summary and its memo. Texts come from the theme's record, while the counts come from the branch,
 * so a theme without a record still shows its evidence. Edits go through writeField, and the last
 * link selects the theme's own page on the desk.
 */
import { countOf } from '../../../../shared/plain/countOf'
import { Detail, DetailLink, DetailText } from '../../library/Details'
import { petOwner } from '../../petOwner'
import type { StudioDesk } from '../../StudioDesk'
import { type ThemeField, writeField } from '../themeEdits'
import type { Branch } from './evidence'

export interface PlaceProps {
  desk: StudioDesk
  /** Name of the group theme. */
  group: string
}

export function PetDetails({ desk, group, branch }: PlaceProps & { branch: Branch }) {
  const { petName, pet, turns } = branch
  const passages = turns.flatMap((turn) => turn.passages)
  // Not awaited, so nothing here learns how the write ends. The links that call it are drawn only
  // when pet exists.
  const write = (field: ThemeField, question: string) =>
    void writeField(desk, { pet }, field, question)
  // Without a record, both texts fall back to their "none" wording and lose their edit links.
  return (
    <>
      <h2>{petName}</h2>
      <Detail title="Personal theme">
        <p>Participant: {(pet && petOwner(desk, pet)) || 'Not set'}</p>
        <p>
          {countOf(turns.length, 'linked turn')} · {countOf(passages.length, 'passage')}
        </p>
        <p>Part of group theme: {group}</p>
      </Detail>
      <DetailText title="Summary" text={pet?.summary ?? ''} none="No summary yet.">
        {pet && (
          <DetailLink
            name="Edit summary"
            open={() => write('summary', 'Short summary of this theme:')}
          />
        )}
      </DetailText>
      <DetailText
        title="Write-up memo"
        text={pet?.memo ?? ''}
        none="No memo yet: where might this theme sit in the write-up?"
      >
        {pet && (
          <DetailLink
            name="Edit memo"
            open={() => write('memo', 'Write-up memo for this personal theme:')}
          />
        )}
      </DetailText>
      <Detail>
        <DetailLink
          name="Open personal theme page"
          open={() => desk.select({ kind: 'pet', id: petName })}
        />
      </Detail>
    </>
  )
}
