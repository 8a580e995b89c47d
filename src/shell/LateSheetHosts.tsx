import { type ComponentType, useEffect, useState } from 'react';

import { useTradeRequest, useWalletSheetOpen } from '@/core/store/ui';

/** By then the first screen stands, and nothing takes the line from it. */
const AFTER_START_MS = 2000;

/**
 * Fetches the sheets after the first screen, which needs none of their code. Whoever asks for one sooner gets it as soon
 * as it can be had.
 */
export function LateSheetHosts() {
  const isWalletAsked = useWalletSheetOpen();
  const isAsked = useTradeRequest() !== null || isWalletAsked;
  const [Hosts, setHosts] = useState<ComponentType | null>(null);
  const [failures, setFailures] = useState(0);
  const isMissing = Hosts === null;

  useEffect(() => {
    if (!isMissing) return;
    const load = () =>
      void import('./SheetHosts').then(
        ({ SheetHosts }) => setHosts(() => SheetHosts),
        () => setFailures((count) => count + 1), // the line is down; the next try follows
      );
    const timer = setTimeout(load, isAsked && failures === 0 ? 0 : AFTER_START_MS);
    return () => clearTimeout(timer);
  }, [isMissing, isAsked, failures]);

  return Hosts && <Hosts />;
}
