import bee from '../../assets/pictures/bee.png'
import beeBank from '../../assets/pictures/bee-bank.png'
import beeDown from '../../assets/pictures/bee-down.png'
import beeUp from '../../assets/pictures/bee-up.png'

/** The small pictures that several features show. `tools/pictures` draws them. */
export const assetUrls = { bee, beeUp, beeBank, beeDown }
