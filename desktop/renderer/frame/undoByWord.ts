const native = Object.getOwnPropertyDescriptor(
  HTMLTextAreaElement.prototype,
  'defaultValue',
) as Required<PropertyDescriptor>

/**
 * React repeats what is typed in a text area as its default value. As that changes, the browser ends a step of its
 * undo, so that each would be one letter. Here it changes at the end of a word only.
 */
export function undoByWord(): void {
  Object.defineProperty(HTMLTextAreaElement.prototype, 'defaultValue', {
    ...native,
    set(this: HTMLTextAreaElement, value: string) {
      if (document.activeElement === this) {
        if (/\S/.test(this.value[this.selectionStart - 1] ?? '')) return
        // Where there was none before, the step would go on.
        if (!this.defaultValue) native.set.call(this, ' ')
      }
      native.set.call(this, value)
    },
  })
}
