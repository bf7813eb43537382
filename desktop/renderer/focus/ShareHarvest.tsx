import { type RefCallback, useCallback, useState } from 'react'
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import { Toggles } from '../frame/controls/Toggles'
import { friendlyError } from '../frame/errorWords'
import cards from './FocusHarvest.module.css'
import { FullSizeCard } from './FullSizeCard'
import { CARD_SIZES, type CardShape, renderHarvestCard } from './harvestCard'
import { jarWord, minutesLabel, monthLabel } from './harvestWords'
import styles from './ShareHarvest.module.css'
import type { FocusTallies } from './tallies'
import { useBee } from './useBee'

interface ShareHarvestProps {
  counts: FocusTallies
  notice: string
  setNotice: (notice: string) => void
}

/** The month's harvest as a picture, to look at and to save. */
export function ShareHarvest({ counts, notice, setNotice }: ShareHarvestProps) {
  const [shape, setShape] = useState<CardShape>('square')
  const [isOpen, setOpen] = useState(false)
  const month = monthLabel(counts.month.key)
  const draw = useCard(shape, counts, month)
  const drawSmall = useCallback((canvas: HTMLCanvasElement | null) => shrink(draw, canvas), [draw])
  const { width, height } = CARD_SIZES[shape]
  const { jars, minutes } = counts.month
  const inWords = `Focus Harvest card for ${month}: ${jarWord(jars)}, ${minutesLabel(minutes)} of focused work. Opens at full size.`

  async function save() {
    setNotice('')
    try {
      const picture = await pngOf(draw)
      const name = `Kelpwick Focus Harvest ${month}`
      const saved = picture && (await api.focus.saveImage(picture, name))
      if (saved) setNotice(`Saved to ${saved.output_path}`)
    } catch (failure) {
      setNotice(friendlyError(failure))
    }
  }

  const outcome = (
    <p role="status" className={styles.notice}>
      {notice}
    </p>
  )
  return (
    <section aria-label="Share harvest" className={cards.card}>
      <h2>Share harvest</h2>
      <div className={styles.share}>
        <button
          type="button"
          title="See the card at full size"
          className={styles.preview}
          onClick={() => setOpen(true)}
        >
          <canvas ref={drawSmall} role="img" aria-label={inWords} data-shape={shape}>
            {inWords}
          </canvas>
        </button>
        <div className={styles.choices}>
          <Toggles
            label="Card shape"
            names={{ square: 'Square', story: 'Story' }}
            value={shape}
            onChoose={setShape}
          />
          <button type="button" className={buttons.button} onClick={save}>
            Save image…
          </button>
          <p className={cards.aside}>
            {width} × {height} PNG
          </p>
        </div>
      </div>
      {isOpen ? (
        <FullSizeCard draw={draw} onSave={save} onClose={() => setOpen(false)}>
          {outcome}
        </FullSizeCard>
      ) : (
        outcome
      )}
    </section>
  )
}

/** Given to a canvas as its ref, it draws the card there, and again whenever the card changes. */
function useCard(
  shape: CardShape,
  tallies: FocusTallies,
  month: string,
): RefCallback<HTMLCanvasElement> {
  const picture = useBee()
  return useCallback(
    (canvas) => {
      const bee = picture && { picture, width: 92, height: 88 }
      if (canvas) renderHarvestCard(canvas, shape, { tallies, monthLabel: month, bee })
    },
    [shape, tallies, month, picture],
  )
}

/** Draws smoothly at the size that the canvas is shown at; the browser would only leave pixels out. */
function shrink(draw: RefCallback<HTMLCanvasElement>, canvas: HTMLCanvasElement | null): void {
  if (!canvas) return
  const full = document.createElement('canvas')
  draw(full)
  canvas.height = canvas.clientHeight * devicePixelRatio
  canvas.width = (canvas.height * full.width) / full.height
  const context = canvas.getContext('2d')
  if (!context) return
  context.imageSmoothingQuality = 'high'
  context.drawImage(full, 0, 0, canvas.width, canvas.height)
}

/** Nothing when the browser cannot make a picture of it. */
async function pngOf(draw: RefCallback<HTMLCanvasElement>): Promise<Uint8Array | null> {
  const canvas = document.createElement('canvas')
  draw(canvas)
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'))
  return blob && new Uint8Array(await blob.arrayBuffer())
}
