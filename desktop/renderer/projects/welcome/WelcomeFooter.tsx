import { Icon } from '../../frame/controls/Icon'
import { Steps } from './Steps'
import styles from './WelcomeFooter.module.css'

const FLOW = ['Import', 'Anonymise', 'Analyse', 'Reflect', 'Export']

export const WelcomeFooter = () => (
  <footer className={styles.footer}>
    <Steps names={FLOW} />
    <p className={styles.trust}>
      <Icon name="shield" />
      <span>
        <strong>Local-first.</strong> Your research material stays on this Mac. Kelpwick supports
        your analysis; your interpretation remains central.
      </span>
    </p>
    <p className={styles.closing}>People. Perspectives. A kinder world.</p>
  </footer>
)
