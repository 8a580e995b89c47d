import { useState } from 'react';

import { useDeadlinePassed } from './useDeadlinePassed';

const endOfDay = () => new Date().setHours(24, 0, 0, 0);

/** A time of today; whoever reads it is drawn again when the next day has begun, also while the phone slept. */
export function useToday(): number {
  const [endsAtMs, setEndsAtMs] = useState(endOfDay);
  if (useDeadlinePassed(new Date(endsAtMs).toISOString())) setEndsAtMs(endOfDay());
  return endsAtMs - 1;
}
