import { join, resolve } from 'node:path'

const DATA_DIRECTORY_NAME = 'Kelpwick Lantern'

export interface Surroundings {
  packaged: boolean
  /** The shell's application-data folder, which a test may have moved. */
  applicationDataFolder: string
  platform: NodeJS.Platform
  home: string
  env: NodeJS.ProcessEnv
}

/** The folder of test data, for which the whole application runs apart from the researcher's own. */
export const testDataFolder = (env: NodeJS.ProcessEnv): string | undefined =>
  env.KELPWICK_TEST_DATA || undefined

export function chooseDataFolder(around: Surroundings): string {
  const testData = testDataFolder(around.env)
  if (testData) return resolve(testData)
  const moved = resolve(around.applicationDataFolder) !== resolve(systemDataFolder(around))
  if (around.packaged || moved) return join(around.applicationDataFolder, DATA_DIRECTORY_NAME)
  const development = join(around.applicationDataFolder, `${DATA_DIRECTORY_NAME} Development`)
  return resolve(around.env.KELPWICK_DEV_DATA || development)
}

/** Where the platform keeps application data when nobody has moved it. */
function systemDataFolder({ platform, home, env }: Surroundings): string {
  if (platform === 'darwin') return join(home, 'Library', 'Application Support')
  if (platform === 'win32') return env.APPDATA ?? ''
  return env.XDG_CONFIG_HOME || join(home, '.config')
}
