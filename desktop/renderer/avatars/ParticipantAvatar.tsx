import { useEffect, useLayoutEffect, useMemo, useRef } from 'react'
import { isAvatarToken } from '../../shared/avatars/avatarTokens'
import { drawInViewFirst } from '../frame/drawInViewFirst'
import type { EyeMode } from './eyeMovement'
import { FollowingEyes, type Look } from './FollowingEyes'
import { initials } from './initials'
import styles from './ParticipantAvatar.module.css'
import { useDevicePixelRatio } from './useDevicePixelRatio'

type ParticipantAvatarProps = {
  name: string
  /** The person's tag colour. */
  color?: string | null
  /** Anything that is no token shows the initials. */
  avatarId?: string | null
  /** Draw the eyes closed. */
  blink?: boolean
  /** Layout pixels. */
  size?: number
  eyes?: EyeMode
  /** Never show single cells. */
  smooth?: boolean
  /** Draw this many times larger than the screen needs, for a token that will be enlarged. */
  oversample?: number
}

function Token({ token, size, blink, smooth, oversample, mode }: Look & { mode: EyeMode }) {
  const canvasRef = useRef<HTMLCanvasElement>(null)
  const eyesRef = useRef<FollowingEyes>(null)
  const ratio = useDevicePixelRatio()
  const look = useMemo<Look>(
    () => ({ token, size, blink, smooth, oversample }),
    [token, size, blink, smooth, oversample],
  )

  // biome-ignore lint/correctness/useExhaustiveDependencies: another screen needs another bitmap.
  useLayoutEffect(() => {
    const canvas = canvasRef.current
    if (!canvas) return
    eyesRef.current ??= new FollowingEyes(canvas, look)
    const eyes = eyesRef.current
    return drawInViewFirst(canvas, () => eyes.rest(look))
  }, [look, ratio])

  // biome-ignore lint/correctness/useExhaustiveDependencies: eyes that start anew look ahead first.
  useEffect(() => (mode === 'off' ? undefined : eyesRef.current?.follow(mode)), [mode, look])

  return <canvas ref={canvasRef} className={styles.token} />
}

/** A person of a study: their token, whose eyes follow the pointer, or else their initials. */
export function ParticipantAvatar({
  name,
  color,
  avatarId,
  blink = false,
  size = 40,
  eyes = 'hover',
  smooth = false,
  oversample = 1,
}: ParticipantAvatarProps) {
  const tint = color
    ? {
        background: `color-mix(in srgb, ${color} 22%, var(--paper-raised))`,
        borderColor: `color-mix(in srgb, ${color} 45%, var(--border))`,
      }
    : undefined
  return (
    <span
      className={styles.avatar}
      data-avatar-id={avatarId || 'initials'}
      aria-hidden="true"
      style={{
        width: size,
        height: size,
        borderRadius: Math.round(size * 0.3),
        fontSize: Math.round(size * 0.375),
        ...tint,
      }}
    >
      {isAvatarToken(avatarId) ? (
        <Token
          token={avatarId}
          size={Math.max(1, size - 2)}
          blink={blink}
          smooth={smooth}
          oversample={oversample}
          mode={eyes}
        />
      ) : (
        initials(name)
      )}
    </span>
  )
}
