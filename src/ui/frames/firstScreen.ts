/** The splash lies over the app until a first screen is drawn, so that no blank page comes between them. */
import { useLayoutEffect } from 'react';

import { createModuleStore, useModuleStore } from '@/core/moduleStore';

const isDrawn = createModuleStore(false);

export const useIsFirstScreenDrawn = () => useModuleStore(isDrawn);

/** For the frame of a screen. Tells it before the screen is seen, so that both change in one picture. */
export const useTellDrawn = () => useLayoutEffect(() => isDrawn.set(true), []);
