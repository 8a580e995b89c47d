import { useCallback, useState } from 'react';

import { TELEGRAM_POLL_MAX_MS, TELEGRAM_POLL_MS } from '@/api/channels';
import { isAppActive, subscribeToAppActive } from '@/realtime/appActive';
import { useScreenFocusEffect } from '@/realtime/useScreenFocusEffect';

/** Asks again and again whether the user has answered the bot. True once it has given up, until the user comes back. */
export function useTelegramLinkPoll(active: boolean, linked: boolean, refetch: () => unknown): boolean {
  const [hasTimedOut, setTimedOut] = useState(false);
  const wanted = active && !linked;

  useScreenFocusEffect(
    useCallback(() => {
      if (!wanted) return;
      let timer: ReturnType<typeof setInterval> | undefined;
      const stop = () => clearInterval(timer);
      const start = () => {
        stop();
        setTimedOut(false);
        const startedAtMs = Date.now();
        void refetch();
        timer = setInterval(() => {
          if (Date.now() - startedAtMs < TELEGRAM_POLL_MAX_MS) return void refetch();
          setTimedOut(true);
          stop();
        }, TELEGRAM_POLL_MS);
      };
      if (isAppActive()) start();
      // The bot is answered in another app, and that may take longer than the whole wait.
      const unsubscribe = subscribeToAppActive((isActive) => (isActive ? start() : stop()));
      return () => {
        unsubscribe();
        stop();
      };
    }, [wanted, refetch]),
  );
  return hasTimedOut;
}
