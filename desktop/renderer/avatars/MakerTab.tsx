/*
 * Turns each part of a token into a ring, tiles or chips to press. `MakerTab` looks up the
 * component for the tab and gives it the shared `maker`; a press sends a partial token through
 * `maker.change`, and the new parts come back down as props. No state is kept here, so what is
 * marked as on is worked out from `maker.parts` at each render.
 */
import {
  madeTokenId,
  TOKEN_COLOURS,
  TOKEN_COVERS,
  TOKEN_HAIR_COLOURS,
  type TokenAlso,
} from '../../shared/avatars/avatarTokens'
import { MADE_HAIR_COLOURS, TOPS } from './avatarColours'
import { Chip, Group, type Maker, Tile } from './MakerChoices'
import {
  COVER_NAMES,
  capital,
  EXTRAS,
  FACE,
  HAIR_COLOUR_NAMES,
  HAIR_GROUPS,
  HAIR_NAMES,
  type Tab,
} from './makerWords'
import { Ring } from './Ring'
import { fits, withPart } from './tokenParts'

type TabProps = { maker: Maker }

/**
 * The ring knows only about tones, so whether the whole token would still fit with another tone is
 * worked out here and passed in.
 */
function Skin({ maker: { parts, change } }: TabProps) {
  return (
    <Ring
      tone={parts.tone}
      token={madeTokenId(parts)}
      canChoose={(tone) => fits({ ...parts, tone })}
      onChoose={(tone) => change({ tone })}
    />
  )
}

/**
 * A press sets hair and cover together: under a headscarf, long hair sends `{ hair: 'long', cover:
 * 'none' }`, while a beanie is sent back as it was. The previews leave out any cover, even one
 * that would stay on.
 */
function Hair({ maker }: TabProps) {
  const { parts } = maker
  // Nothing of a new hair would be seen under a headscarf.
  const cover = parts.cover === 'headscarf' ? 'none' : parts.cover
  return (
    <>
      {HAIR_GROUPS.map(([name, hairs]) => (
        <Group key={name} name={name}>
          {hairs.map((hair) => (
            <Tile
              key={hair}
              label={HAIR_NAMES[hair]}
              isOn={parts.hair === hair}
              values={{ hair, cover }}
              preview={{ ...parts, hair, cover: 'none' }}
              maker={maker}
            />
          ))}
        </Group>
      ))}
      <Group name="Colour" chips>
        {TOKEN_HAIR_COLOURS.map((hairColour) => (
          <Chip
            key={hairColour}
            label={HAIR_COLOUR_NAMES[hairColour]}
            isOn={parts.hairColour === hairColour}
            values={{ hairColour }}
            colour={MADE_HAIR_COLOURS[hairColour]}
            maker={maker}
          />
        ))}
      </Group>
    </>
  )
}

/** The one colour of a covering, or else of the headband, the bow tie and the scarf. */
function ClothColour({ name, maker }: TabProps & { name: string }) {
  return (
    <Group name={name} chips>
      {TOKEN_COLOURS.map((coverColour) => (
        <Chip
          key={coverColour}
          label={capital(coverColour)}
          isOn={maker.parts.coverColour === coverColour}
          values={{ coverColour }}
          colour={TOPS[coverColour]}
          maker={maker}
        />
      ))}
    </Group>
  )
}

/**
 * While a cover is on, `coverColour` is changed from this tab. With no cover, the Extras and
 * Clothes tabs offer the same field for the cloth that is worn.
 */
function Head({ maker }: TabProps) {
  const { parts } = maker
  return (
    <>
      <Group name="Head covering">
        {TOKEN_COVERS.map((cover) => (
          <Tile
            key={cover}
            label={COVER_NAMES[cover]}
            isOn={parts.cover === cover}
            values={{ cover }}
            preview={{ ...parts, cover }}
            maker={maker}
          />
        ))}
      </Group>
      {parts.cover !== 'none' && <ClothColour name="Its colour" maker={maker} />}
    </>
  )
}

function ExtraTile({ extra, label, maker }: TabProps & { extra: TokenAlso; label: string }) {
  const { parts } = maker
  const isOn = parts.also.includes(extra)
  // For an extra that is already on, this is the list without it, so the same press adds and takes
  // away. The tile then previews the present parts, or it would show the token without the very
  // thing it names.
  const also = withPart(parts.also, extra)
  return (
    <Tile
      label={label}
      isOn={isOn}
      values={{ also }}
      preview={isOn ? parts : { ...parts, also }}
      maker={maker}
    />
  )
}

const ExtraTiles = ({ extras, maker }: TabProps & { extras: typeof FACE }) => (
  <Group name="Add or take away">
    {extras.map(([extra, label]) => (
      <ExtraTile key={extra} extra={extra} label={label} maker={maker} />
    ))}
  </Group>
)

const Face = ({ maker }: TabProps) => <ExtraTiles extras={FACE} maker={maker} />

function Extras({ maker }: TabProps) {
  const { also, cover } = maker.parts
  // One field colours the cover and these three alike, so the chips appear here only when there is
  // no cover. With a beanie and a bow tie, for example, they are found on the Head tab instead.
  const hasCloth = (['headband', 'bowtie', 'scarf'] as const).some((one) => also.includes(one))
  return (
    <>
      <ExtraTiles extras={EXTRAS} maker={maker} />
      {hasCloth && cover === 'none' && (
        <ClothColour name="Colour of the headband, bow tie and scarf" maker={maker} />
      )}
    </>
  )
}

function Clothes({ maker }: TabProps) {
  const { parts } = maker
  // A scarf is an entry in `also`, not a field of its own, which is why its tile is an `ExtraTile`
  // and its label has to be worked out from the list.
  const hasScarf = parts.also.includes('scarf')
  return (
    <>
      <Group name="Top" chips>
        {TOKEN_COLOURS.map((top) => (
          <Chip
            key={top}
            label={`${capital(top)} top`}
            isOn={parts.top === top}
            values={{ top }}
            colour={TOPS[top]}
            maker={maker}
          />
        ))}
      </Group>
      <Group name="A scarf">
        <ExtraTile extra="scarf" label={hasScarf ? 'Scarf on' : 'Add a scarf'} maker={maker} />
      </Group>
      {hasScarf && parts.cover === 'none' && <ClothColour name="Scarf colour" maker={maker} />}
    </>
  )
}

/**
 * Typed as a full record, so a tab added to `Tab` without contents is a type error.
 */
const CONTENTS: Record<Tab, (props: TabProps) => React.ReactNode> = {
  Skin,
  Hair,
  Head,
  Face,
  Extras,
  Clothes,
}

/** What one tab of the maker offers. */
export function MakerTab({ tab, maker }: TabProps & { tab: Tab }) {
  // The capital matters: JSX takes a lower-case name for an HTML element.
  const Contents = CONTENTS[tab]
  return <Contents maker={maker} />
}
