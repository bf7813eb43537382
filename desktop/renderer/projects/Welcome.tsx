import { Link } from 'react-router'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { Page } from '../frame/Page'
import styles from './Welcome.module.css'

/** Where the application opens. */
export const Welcome = () => (
  <Page>
    <h1 className={styles.headline}>A calmer workspace for qualitative analysis.</h1>
    <p className={styles.line}>
      Keep transcripts, interpretations and reflexive thinking connected as your analysis develops.
    </p>
    <div className={styles.buttons}>
      <Link to="/projects/new" className={buttons.primary}>
        <Icon name="plus" />
        New project
      </Link>
      <Link to="/projects" className={buttons.button}>
        <Icon name="folder" />
        Open existing project
      </Link>
    </div>
  </Page>
)
