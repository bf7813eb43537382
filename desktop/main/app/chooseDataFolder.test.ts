import { expect, test } from 'vitest'
import { chooseDataFolder, type Surroundings } from './chooseDataFolder'

const development: Surroundings = {
  packaged: false,
  applicationDataFolder: '/home/ana/.config',
  platform: 'linux',
  home: '/home/ana',
  env: {},
}
const mac = { platform: 'darwin', home: '/Users/ana' } as const
const library = '/Users/ana/Library/Application Support'

const cases: [rule: string, around: Partial<Surroundings>, folder: string][] = [
  ['takes the test folder itself', { env: { KELPWICK_TEST_DATA: '/tmp/study' } }, '/tmp/study'],
  [
    'prefers the test folder in a packaged build too',
    { packaged: true, env: { KELPWICK_TEST_DATA: '/tmp/study' } },
    '/tmp/study',
  ],
  [
    'counts an empty test folder as none',
    { packaged: true, env: { KELPWICK_TEST_DATA: '' } },
    '/home/ana/.config/Kelpwick Lantern',
  ],
  [
    'ignores the development folder in a packaged build',
    { packaged: true, env: { KELPWICK_DEV_DATA: '/tmp/dev' } },
    '/home/ana/.config/Kelpwick Lantern',
  ],
  [
    'uses the packaged name where the application-data folder was moved',
    { applicationDataFolder: '/tmp/moved', env: { KELPWICK_DEV_DATA: '/tmp/dev' } },
    '/tmp/moved/Kelpwick Lantern',
  ],
  ['takes the development folder named', { env: { KELPWICK_DEV_DATA: '/tmp/dev' } }, '/tmp/dev'],
  [
    'keeps development apart from the installed application',
    { env: { KELPWICK_DEV_DATA: '' } },
    '/home/ana/.config/Kelpwick Lantern Development',
  ],
  [
    'knows the place that the desktop names for settings',
    { applicationDataFolder: '/data/ana', env: { XDG_CONFIG_HOME: '/data/ana' } },
    '/data/ana/Kelpwick Lantern Development',
  ],
  [
    'knows the place on a Mac',
    { ...mac, applicationDataFolder: library },
    `${library}/Kelpwick Lantern Development`,
  ],
]
for (const [rule, around, folder] of cases) {
  test(rule, () => expect(chooseDataFolder({ ...development, ...around })).toBe(folder))
}
