import { useEffect, useRef } from 'react';

import { useStableCallback } from '@/core/useStableCallback';
import { feel } from '@/ui/feel';

/** Tells each result once: whoever had money on it feels it, and then sees the pop-up; everybody else is told. */
export function useAnnouncement<Result extends { roundNo: string }>(
  told: Result | null,
  hadMoneyOnIt: boolean,
  tell: (result: Result) => void,
): void {
  const announced = useRef<string | null>(null);
  const announce = useStableCallback(() => {
    if (!told || told.roundNo === announced.current) return;
    announced.current = told.roundNo;
    if (hadMoneyOnIt) feel.lightTap();
    else tell(told);
  });
  const roundNo = told?.roundNo;
  useEffect(() => announce(), [announce, roundNo]);
}
