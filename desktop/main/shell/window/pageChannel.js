// The page's end of the channel. In scope are `raw`, which sends a text to the main process, `cutText`, and
// `startPage`, which runs the application's own script with the channel.

/** Parts still to be sent. A long text goes a part at a time, so that the page never stands still. */
const outbox = []
let sending = false
let listener = () => {}
let received = ''

async function sendParts() {
  sending = true
  while (outbox.length > 0) {
    raw(outbox.shift())
    if (outbox.length > 0) await scheduler.postTask(() => {})
  }
  sending = false
}

// The main process finds the function that takes its texts among the arguments of this line.
console.debug('kelpwick', (part, last) => {
  received += part
  if (!last) return
  const text = received
  received = ''
  listener(text)
})

startPage({
  send(text) {
    const parts = cutText(String(text))
    const last = parts.pop()
    outbox.push(...parts.map((part) => `+${part}`), `.${last}`)
    if (!sending) sendParts()
  },
  listen(callback) {
    listener = callback
  },
})
