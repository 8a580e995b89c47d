import { Suspense, useState } from 'react';

import { lateComponent } from '@/core/lateComponent';
import { useCopySubscribeRequest, useTradeRequest, useWalletSheetOpen } from '@/core/store/ui';
import { useIsStartOver } from '@/ui/frames/firstScreen';

const SheetHosts = lateComponent(async () => (await import('./SheetHosts')).SheetHosts);
export const fetchSheets = SheetHosts.fetchCode;

/**
 * Fetches the sheets after the first screen, which needs none of their code. Whoever asks for one sooner gets it as soon
 * as it can be had.
 */
export function LateSheetHosts() {
  const isTradeAsked = useTradeRequest() !== null;
  const isCopyAsked = useCopySubscribeRequest() !== null;
  const isAsked = useWalletSheetOpen() || isTradeAsked || isCopyAsked;
  const isStartOver = useIsStartOver();
  const [isWanted, setWanted] = useState(false);
  if (!isWanted && (isAsked || isStartOver)) setWanted(true); // and stays, though the request is taken back
  return (
    isWanted && (
      <Suspense>
        <SheetHosts />
      </Suspense>
    )
  );
}
