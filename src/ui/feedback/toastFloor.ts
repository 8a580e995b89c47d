import { useEffect, useState } from 'react';

import { createModuleStore, useModuleStore } from '@/core/moduleStore';

/** How high the fixed foot of the open sheet is; 0 where toasts may stand as on the screen beneath. */
const sheetFoot = createModuleStore(0);
export const useSheetFootHeight = () => useModuleStore(sheetFoot);

/** Keeps toasts off the buttons at the foot of a sheet, for as long as its content is there. Takes the foot's height. */
export function useToastsAboveFoot(): (height: number) => void {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    sheetFoot.set(height);
    return () => sheetFoot.set(0);
  }, [height]);
  return setHeight;
}
