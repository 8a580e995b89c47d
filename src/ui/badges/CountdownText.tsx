import type { ComponentProps } from 'react';

import { Text } from '../primitives';
import { useCountdown } from './useCountdown';

interface Props extends Omit<ComponentProps<typeof Text>, 'children'> {
  targetIso: string | null | undefined;
  /** Bring their own blank. They never stand alone. */
  prefix?: string;
  suffix?: string;
  hideWhenExpired?: boolean;
  /** "1d 2h 3m 4s" in place of "1day". */
  verbose?: boolean;
  /** "3 days" in place of "3days". */
  spacedUnits?: boolean;
}

const COUNT_AND_UNIT = /^(\d+)(days?|hours?|min)$/;

export function CountdownText({
  targetIso,
  prefix = '',
  suffix = '',
  hideWhenExpired = true,
  verbose = false,
  spacedUnits = false,
  fontVariant = ['tabular-nums'], // ticking digits must not push each other about
  ...text
}: Props) {
  const { label, verboseLabel, expired } = useCountdown(targetIso);
  const short = spacedUnits ? label.replace(COUNT_AND_UNIT, '$1 $2') : label;
  const shown = verbose ? verboseLabel : short;
  if (!shown || (expired && hideWhenExpired)) return null;
  return (
    <Text fontVariant={fontVariant} {...text}>
      {prefix}
      {shown}
      {suffix}
    </Text>
  );
}
