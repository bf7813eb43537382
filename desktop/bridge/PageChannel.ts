/** What the desktop shell gives the bridge script: texts to the main process and back. */
export interface PageChannel {
  send(text: string): void
  listen(callback: (text: string) => void): void
}
