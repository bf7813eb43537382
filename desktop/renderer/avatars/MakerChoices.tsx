import { type ReactNode, useId } from 'react'
import { type MadeToken, madeTokenId } from '../../shared/avatars/avatarTokens'
import styles from './MakerChoices.module.css'
import { ParticipantAvatar } from './ParticipantAvatar'
import { fits } from './tokenParts'

/** The token being made, and the one way to change it. */
export type Maker = {
  parts: MadeToken
  change: (values: Partial<MadeToken>) => void
}

/** Why a choice is refused. Shown beside the choices, and read with each that it is about. */
const FULL_ID = 'kw-maker-full'

export const FullNote = () => (
  <p id={FULL_ID} className={styles.full}>
    This token is full. Take something away first.
  </p>
)

/** What a control says about a choice that would make the token too long to keep. */
export const refusal = (isRefused: boolean) =>
  isRefused
    ? ({ 'aria-disabled': true, 'aria-describedby': FULL_ID, title: 'This token is full' } as const)
    : {}

type GroupProps = {
  name: string
  /** Round colours in place of tiles. */
  chips?: boolean
  children: ReactNode
}

export function Group({ name, chips = false, children }: GroupProps) {
  const id = useId()
  return (
    <section className={styles.group}>
      <h4 id={id} className={styles.name}>
        {name}
      </h4>
      {/* biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields. */}
      <div role="group" aria-labelledby={id} className={chips ? styles.chips : styles.tiles}>
        {children}
      </div>
    </section>
  )
}

type ChoiceProps = {
  label: string
  isOn: boolean
  /** What a press changes. */
  values: Partial<MadeToken>
  maker: Maker
}

type TileProps = ChoiceProps & {
  /** What the tile shows. */
  preview: MadeToken
}

export function Tile({ label, isOn, values, preview, maker }: TileProps) {
  const isRefused = !fits({ ...maker.parts, ...values })
  // A full token shows its next part alone: one that is too long can't be drawn.
  const shown = fits(preview) ? preview : { ...preview, also: preview.also.slice(-1) }
  return (
    <button
      type="button"
      className={styles.tile}
      aria-pressed={isOn}
      onClick={() => maker.change(values)}
      {...refusal(isRefused)}
    >
      <ParticipantAvatar name="" avatarId={madeTokenId(shown)} size={50} eyes="off" />
      {label}
    </button>
  )
}

export function Chip({ label, isOn, values, colour, maker }: ChoiceProps & { colour: string }) {
  return (
    <button
      type="button"
      className={styles.chip}
      style={{ background: colour }}
      aria-label={label}
      aria-pressed={isOn}
      title={label}
      onClick={() => maker.change(values)}
      {...refusal(!fits({ ...maker.parts, ...values }))}
    />
  )
}
