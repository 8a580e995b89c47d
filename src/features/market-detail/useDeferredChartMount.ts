import { useEffect, useState } from 'react';

const LONGEST_WAIT_MS = 150;

/** Runs `callback` when the app has nothing else to do. Returns the function that calls it off. */
export function scheduleIdleCallback(callback: () => void): () => void {
  if (typeof requestIdleCallback !== 'function') {
    const timer = setTimeout(callback, 0);
    return () => clearTimeout(timer);
  }
  const request = requestIdleCallback(callback);
  return () => cancelIdleCallback(request);
}

/** The chart is the most to draw on the page, so the rest goes first. */
export function useDeferredChartMount() {
  const [chartReady, setChartReady] = useState(false);
  useEffect(() => {
    const draw = () => setChartReady(true);
    const callOff = scheduleIdleCallback(draw);
    const timer = setTimeout(draw, LONGEST_WAIT_MS);
    return () => {
      callOff();
      clearTimeout(timer);
    };
  }, []);
  return { chartReady };
}
