/*
 * Collects what a new project needs, creates it with one call and goes to its page. The fields
 * live in the state of this component, so leaving the page drops them. One `error` serves the
 * whole form: choosing a method, typing a title or sending again clears it, and the sentence about
 * a missing method also marks the cards. The address may name a method, which is then chosen from
 * the start.
 */
import { type SubmitEvent, useEffect, useRef, useState } from 'react'
import { Link, useNavigate, useSearchParams } from 'react-router'
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { Fold } from '../frame/controls/Fold'
import fields from '../frame/controls/fields.module.css'
import { PageHeader } from '../frame/controls/PageHeader'
import { Section } from '../frame/controls/Section'
import { friendlyError } from '../frame/errorWords'
import { Page } from '../frame/Page'
import { MethodCards } from './MethodCards'
import styles from './NewProject.module.css'
import { NEW_PROJECT_METHODS, type NewProjectMethod } from './newProjectMethods'

/**
 * The form compares `error` with this very sentence to know whether to mark the cards, so both
 * places must use the constant.
 */
const NO_METHOD = 'Choose a method for this study.'

/** Creates the project of one study. Nothing is kept until it is created. */
export function NewProject() {
  const [query] = useSearchParams()
  // The address can hold any text. Looking it up in the list lets through only a method that is
  // offered; anything else gives undefined and leaves the choice open.
  const asked = NEW_PROJECT_METHODS.find((method) => method === query.get('method'))
  // Only the starting value: a later change of the address doesn't change the choice.
  const [method, setMethod] = useState(asked)
  const [title, setTitle] = useState('')
  const [researcher, setResearcher] = useState('')
  const [notes, setNotes] = useState('')
  const [error, setError] = useState('')
  const [saving, setSaving] = useState(false)
  const navigate = useNavigate()
  const titleField = useRef<HTMLInputElement>(null)

  // With a method chosen this is where the person goes on. The shell has by now scrolled to the top:
  // the focus brings the field into view again.
  useEffect(() => {
    // Depends on the address and not on `method`, so clicking a card doesn't pull the focus away
    // from the cards.
    if (asked) titleField.current?.focus()
  }, [asked])

  function choose(chosen: NewProjectMethod) {
    setMethod(chosen)
    setError('')
  }

  async function create(event: SubmitEvent) {
    // Otherwise the browser would send the form itself and load the page anew, and the fields
    // would be lost.
    event.preventDefault()
    // The method is checked before the title, as it stands first on the page. If both are missing,
    // only this is told.
    if (!method) return setError(NO_METHOD)
    // A title of spaces counts as none. The focus goes to the field so that typing can start at
    // once.
    if (!title.trim()) {
      titleField.current?.focus()
      return setError('Give the study a title.')
    }
    // Disables the button while the call runs, so that a second click doesn't create a second
    // project.
    setSaving(true)
    setError('')
    try {
      // Only the title is trimmed; name and notes go as they were typed. The study title and the
      // pseudonym are sent empty, as the form doesn't ask for them.
      const project = await api.project.create({
        title: title.trim(),
        researcher_name: researcher,
        study_title: '',
        method_type: method,
        participant_pseudonym: '',
        description: notes,
      })
      // `saving` stays true on this path, so the button can't be pressed again while the page
      // changes.
      navigate(`/projects/${project.id}`)
    } catch (failure) {
      setError(friendlyError(failure))
      // After a failure the fields still hold their words, and the button has to work again for
      // another try.
      setSaving(false)
    }
  }

  return (
    <Page>
      <PageHeader
        title="New project"
        subtitle="One project holds the interviews and analysis of one study."
      />
      <form onSubmit={create} className={styles.form}>
        <MethodCards chosen={method} isMissing={error === NO_METHOD} onChoose={choose} />
        <Section title="Title">
          <div className={fields.group}>
            <label htmlFor="study-title" className={fields.label}>
              Study title
            </label>
            <input
              ref={titleField}
              id="study-title"
              className={fields.field}
              placeholder="e.g. Living with diagnosis"
              aria-describedby="study-title-hint"
              autoComplete="off"
              value={title}
              onChange={(event) => {
                setTitle(event.target.value)
                // Clears whatever error stands there, even the one about the method. The next
                // sending checks everything again.
                setError('')
              }}
            />
            <p id="study-title-hint" className={fields.hint}>
              You can rename the project later from the sidebar.
            </p>
          </div>
        </Section>
        <Fold title="Researcher name and notes (optional)" className={styles.more}>
          <div className={fields.group}>
            <label htmlFor="researcher" className={fields.label}>
              Researcher name
            </label>
            <input
              id="researcher"
              className={fields.field}
              autoComplete="off"
              value={researcher}
              onChange={(event) => setResearcher(event.target.value)}
            />
          </div>
          <div className={fields.group}>
            <label htmlFor="notes" className={fields.label}>
              Notes
            </label>
            <textarea
              id="notes"
              rows={3}
              className={fields.field}
              value={notes}
              onChange={(event) => setNotes(event.target.value)}
            />
          </div>
        </Fold>
        <footer className={styles.foot}>
          <Failure error={error} />
          <button type="submit" className={buttons.primary} disabled={saving}>
            {saving ? 'Creating…' : 'Create project'}
          </button>
          <Link to="/projects" className={buttons.quiet}>
            Cancel
          </Link>
        </footer>
      </form>
    </Page>
  )
}
