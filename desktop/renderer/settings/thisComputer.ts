import { IS_MAC } from '../frame/isMac'

/** How people call their computer, and the program that shows its files. */
export const THIS_COMPUTER = IS_MAC ? 'this Mac' : 'this computer'
export const FILE_MANAGER = IS_MAC ? 'Finder' : 'file manager'
