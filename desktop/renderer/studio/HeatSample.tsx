import heat from './heat.module.css'

interface HeatSampleProps {
  step?: number
  attention?: boolean
  className?: string
  children: string
}

/** Says in a legend what a shade means. */
export const HeatSample = ({ step, attention, className = '', children }: HeatSampleProps) => (
  <span className={heat.sample}>
    <i className={`${heat.tint} ${className}`} data-heat={step} data-attention={attention} />
    {children}
  </span>
)
