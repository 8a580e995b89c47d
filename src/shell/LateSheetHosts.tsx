import { Suspense, useLayoutEffect, useState } from 'react';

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
  const isWanted = useIsStartOver() || isAsked;
  const [isFetched, setFetched] = useState(false); // and stays, though the request is taken back
  // Before the effects that fetch other late code.
  useLayoutEffect(() => {
    if (!isWanted) return;
    // What hangs in a Suspense is drawn last, and anew with each new price: on a cheap phone, seconds after the tap.
    const draw = () => setFetched(true);
    fetchSheets().then(draw, draw); // why it hasn't come is told when it is drawn
  }, [isWanted]);
  return (
    isFetched && (
      <Suspense>
        <SheetHosts />
      </Suspense>
    )
  );
}
