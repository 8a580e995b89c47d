import { useMemo } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** The canvas in whose units the whole scene is drawn. Only its lower part, from the logo down, must fit the screen. */
export const SPLASH_REF_WIDTH = 832;
export const SPLASH_REF_HEIGHT = 1792;
const BAND_TOP = 300;
const BAND_HEIGHT = SPLASH_REF_HEIGHT - BAND_TOP;

export interface SplashLayout {
  /** Points for one unit of the canvas. */
  scale: number;
  canvasWidth: number;
  canvasHeight: number;
  /** Where the canvas begins on the screen. */
  offsetX: number;
  offsetY: number;
  px: (units: number) => number;
}

interface Window {
  width: number;
  height: number;
  top: number;
  bottom: number;
}

export function layOutSplash({ width, height, top, bottom }: Window): SplashLayout {
  const safeHeight = height - top - bottom;
  const scale = Math.min(width / SPLASH_REF_WIDTH, safeHeight / BAND_HEIGHT);
  return {
    scale,
    canvasWidth: SPLASH_REF_WIDTH * scale,
    canvasHeight: SPLASH_REF_HEIGHT * scale,
    offsetX: (width - SPLASH_REF_WIDTH * scale) / 2,
    offsetY: top + (safeHeight - BAND_HEIGHT * scale) / 2 - BAND_TOP * scale,
    px: (units) => units * scale,
  };
}

export function useSplashLayout(): SplashLayout {
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  return useMemo(() => layOutSplash({ width, height, top, bottom }), [width, height, top, bottom]);
}
