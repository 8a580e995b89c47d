import { useCallback, useLayoutEffect, useRef } from 'react';

import type { SheetHandle } from './VelunBottomSheetModal';

/** Opens a sheet for every request that stands in the store; `request` is another value for each. */
export function useRequestedSheet(request: unknown) {
  const sheet = useRef<SheetHandle>(null);
  useLayoutEffect(() => {
    if (request) sheet.current?.present();
  }, [request]);
  return { sheet, dismiss: useCallback(() => sheet.current?.dismiss(), []) };
}
