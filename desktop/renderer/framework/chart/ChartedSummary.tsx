import { type Ref, useState } from 'react'
import text from '../../frame/controls/text.module.css'
import { Field } from '../../studio/Field'

interface ChartedSummaryProps {
  label: string
  caseName: string
  categoryName: string
  value: string
  change: (summary: string) => void
  rows: number
  hidesLabel?: boolean
  ref?: Ref<HTMLTextAreaElement>
}

/** What the researcher says of one case in one category. Below it stands where the words went. */
export function ChartedSummary(props: ChartedSummaryProps) {
  const { caseName, categoryName, value, change, ...field } = props
  const [isWritten, setWritten] = useState(false)
  return (
    <div>
      <Field
        {...field}
        placeholder="Summarise this case in your own words, retaining its context."
        value={value}
        change={(summary) => {
          setWritten(true)
          change(summary)
        }}
      />
      {/* The line is there before its words, so that nothing moves under whoever types. */}
      <p role="status" className={`${text.small} ${text.oneLine}`}>
        {isWritten &&
          `${value.trim() ? 'Charted' : 'Summary cleared'}: ${caseName} × ${categoryName}`}
        &nbsp;
      </p>
    </div>
  )
}
