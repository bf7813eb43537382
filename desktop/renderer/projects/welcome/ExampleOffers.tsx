/*
 * Offers example studies to look into. Each offer carries its words and a make that creates the
 * studies and answers the path to open. A press runs make through ask, which yields a path on
 * success and nothing on failure: the first leads there, the second reports the error and reloads
 * the list of studies. The error text is held once for all offers, so a new try with either clears
 * what the other left.
 */
import { useId, useState } from 'react'
import { useNavigate } from 'react-router'
import { api } from '../../frame/api'
import { Failure } from '../../frame/controls/Failure'
import { Icon } from '../../frame/controls/Icon'
import { useSlowRequest } from '../../frame/useSlowRequest'
import { useProjects } from '../../study/useStored'
import styles from './ExampleOffers.module.css'

interface Offer {
  /**
   * Also the React key of the offer, so no two may be the same.
   */
  label: string
  busy: string
  tooltip: string
  note: string
  failed: string
  /** Answers where to look at it. */
  make(): Promise<string>
}

const OFFERS: readonly Offer[] = [
  {
    label: 'Explore a worked example',
    busy: 'Preparing the worked example…',
    tooltip: 'A fictional study you can click through end to end: synthetic material only',
    note: 'A fictional study you can click through end to end: nothing real involved.',
    failed: 'The worked example could not be prepared',
    // The path needs the id that the API gives the new study, so it can be built only once that
    // has been created.
    make: async () => `/projects/${(await api.demo.create()).projectId}`,
  },
  {
    label: 'Add worked examples for every method',
    busy: 'Adding the worked examples…',
    tooltip: 'Five fictional studies, one per method, each with its analysis already begun',
    note: 'Fictional studies for each method, with their analysis already begun. Existing examples are completed, never overwritten.',
    failed: 'Some worked examples could not be added',
    // Several studies can come of this, so it leads to the library and not to one of them.
    async make() {
      await api.demo.createExamples()
      return '/projects'
    },
  },
]

/** Studies to look at before trusting a method with one’s own interviews. */
export function ExampleOffers() {
  const [error, setError] = useState('')
  return (
    <section className={styles.offers} aria-label="Worked examples">
      {OFFERS.map((offer) => (
        <ExampleOffer key={offer.label} offer={offer} onError={setError} />
      ))}
      <Failure error={error} />
    </section>
  )
}

interface ExampleOfferProps {
  offer: Offer
  /** Given an empty text when there is nothing to say any more. */
  onError: (error: string) => void
}

function ExampleOffer({ offer, onError }: ExampleOfferProps) {
  const [busy, setBusy] = useState(false)
  const { ask, isHere } = useSlowRequest(({ failure }) => onError(failure))
  const navigate = useNavigate()
  const { reload } = useProjects()
  // Links the button to its note through aria-describedby. It is generated because this component
  // is on the page once per offer, and ids must not repeat.
  const note = useId()

  async function make() {
    setBusy(true)
    onError('')
    // The creation starts with the call of make, before ask is given its promise. No place means
    // that it failed.
    const place = await ask(offer.make(), offer.failed)
    // Busy stays set on the way out, so the button can't be pressed again before the page changes.
    // Whoever has left in the meantime isn't pulled to the new place; the code then goes on and
    // only ends the busy state.
    if (place && isHere()) return navigate(place)
    setBusy(false)
    // Those that could be added are there.
    if (!place) void reload()
  }

  return (
    <div>
      <button
        type="button"
        className={styles.offer}
        title={offer.tooltip}
        aria-describedby={note}
        disabled={busy}
        onClick={make}
      >
        {busy ? offer.busy : offer.label}
        <Icon name="chevronRight" size={14} />
      </button>
      <p id={note}>{offer.note}</p>
    </div>
  )
}
