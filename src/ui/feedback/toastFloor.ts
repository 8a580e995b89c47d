import { useEffect } from 'react';

import { createModuleStore, useModuleStore } from '@/core/moduleStore';

/** How high the feet of the open sheets are; one may lie over another. */
const sheetFeet = createModuleStore<readonly { height: number }[]>([]);
/** 0 where toasts may stand as on the screen beneath. */
export const useSheetFootHeight = () => Math.max(0, ...useModuleStore(sheetFeet).map(({ height }) => height));

/** What a page needs below its last control, since a banner that stays lies over its end. */
const bannerRoom = createModuleStore(0);
export const useBannerRoom = () => useModuleStore(bannerRoom);
export const setBannerRoom = bannerRoom.set;

/**
 * Keeps toasts off the buttons at the foot of a sheet. Takes the foot's height, `Infinity` where the buttons may be
 * anywhere.
 */
export function useToastsAboveFoot(height: number) {
  useEffect(() => {
    const foot = { height };
    sheetFeet.set([...sheetFeet.get(), foot]);
    return () => sheetFeet.set(sheetFeet.get().filter((one) => one !== foot));
  }, [height]);
}
