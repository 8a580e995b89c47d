import { useEffect } from 'react';

import { createModuleStore, useModuleStore } from '@/core/moduleStore';

const openSheets = createModuleStore(0);

export const isSheetOpen = () => openSheets.get() > 0;

/** Whether a sheet lies over the screens. */
export const useIsCovered = () => useModuleStore(openSheets) > 0;

/**
 * Properties for the view that holds a sheet's content. While the sheet is open, readers find nothing behind it; a sheet
 * `inPlace` is itself a part of the screen.
 */
export function useSheetFocus(open: boolean, inPlace = false): object {
  const covers = open && !inPlace;
  useEffect(() => {
    if (!covers) return undefined;
    openSheets.set(openSheets.get() + 1);
    return () => openSheets.set(openSheets.get() - 1);
  }, [covers]);
  return {};
}
