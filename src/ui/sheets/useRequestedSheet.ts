import { useEffect, useRef } from 'react';

import { useStableCallback } from '@/core/useStableCallback';

import type { SheetHandle } from './VelunBottomSheetModal';

interface Request {
  nonce: number;
}

/**
 * Opens a sheet for every request that stands in the store, and takes the request away when the sheet is gone. `getHeld`
 * reads the store at that moment: somebody may have asked for something else while the sheet slid away.
 */
export function useRequestedSheet(request: Request | null, getHeld: () => Request | null, clear: () => void) {
  const sheet = useRef<SheetHandle>(null);
  /** The request for which the sheet opens in the next frame, and the one with which it is on its way out. */
  const opening = useRef<number>(undefined);
  const closing = useRef<number>(undefined);

  useEffect(() => {
    if (!request) return undefined;
    sheet.current?.present();
    opening.current = request.nonce;
    const frame = requestAnimationFrame(() => {
      opening.current = undefined;
    });
    return () => cancelAnimationFrame(frame);
  }, [request]);

  return {
    sheet,
    dismiss: useStableCallback(() => {
      closing.current = getHeld()?.nonce;
      sheet.current?.dismiss();
    }),
    onDismiss: useStableCallback(() => {
      const held = getHeld()?.nonce;
      const closed = closing.current;
      closing.current = undefined;
      if (closed !== undefined && closed !== held) sheet.current?.present();
      else if (opening.current !== held) clear();
    }),
  };
}
