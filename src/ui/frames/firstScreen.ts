/** The splash lies over the app until a first screen is drawn, so that no blank page comes between them. */
import { useEffect, useLayoutEffect } from 'react';

import { createModuleStore, useModuleStore } from '@/core/moduleStore';

const isDrawn = createModuleStore(false);

export const useIsFirstScreenDrawn = () => useModuleStore(isDrawn);

/** For the frame of a screen. Tells it before the screen is seen, so that both change in one picture. */
export const useTellDrawn = () => useLayoutEffect(() => isDrawn.set(true), []);

/** The first screen has the line and the processor to itself for this long: for its pictures, and for the first touch. */
const HEAD_START_MS = 700;
/** For a screen that doesn't tell when it is drawn. */
const LATEST_MS = 3000;

const isStartOver = createModuleStore(false);

/** For code outside React. */
export const afterStart = isStartOver.subscribe;

/** Whether what the first screen doesn't need may begin. */
export function useIsStartOver(): boolean {
  const isOver = useModuleStore(isStartOver);
  useEffect(() => {
    if (isOver) return undefined;
    const wait = () => setTimeout(() => isStartOver.set(true), isDrawn.get() ? HEAD_START_MS : LATEST_MS);
    let timer = wait();
    const stopListening = isDrawn.subscribe(() => {
      clearTimeout(timer);
      timer = wait();
    });
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, [isOver]);
  return isOver;
}
