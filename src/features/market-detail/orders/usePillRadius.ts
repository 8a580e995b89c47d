import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

export const resolvePillRadius = (height: number, fallback: number): number =>
  height > 0 ? height / 2 : fallback;

/** Rounds the ends of chips of one height, which their texts decide. */
export function usePillRadius(fallback: number) {
  const [height, setHeight] = useState(0);
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    const measured = Math.round(nativeEvent.layout.height);
    if (measured > 0) setHeight(measured);
  };
  return { radius: resolvePillRadius(height, fallback), onLayout };
}
