import { useCallback, useEffect, useState } from 'react';

/** The seconds until a code may be sent again. */
export function useOtpResendCooldown(initialSec: number) {
  const [remaining, setRemaining] = useState(initialSec);
  const [endsAtMs, setEndsAtMs] = useState(() => Date.now() + initialSec * 1000);

  const start = useCallback(
    (seconds = initialSec) => {
      setRemaining(seconds);
      setEndsAtMs(Date.now() + seconds * 1000);
    },
    [initialSec],
  );

  const running = remaining > 0;
  useEffect(() => {
    if (!running) return;
    // By the clock: the phone stops timers while the user looks for the code in another app.
    const timer = setInterval(() => {
      const left = Math.max(0, Math.ceil((endsAtMs - Date.now()) / 1000));
      setRemaining((held) => Math.min(held, left));
    }, 1000);
    return () => clearInterval(timer);
  }, [running, endsAtMs]);

  return { remaining, canResend: remaining <= 0, start };
}
