import { useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';

import { YesPriceGraph } from '@/ui/charts/YesPriceGraph';
import { Box } from '@/ui/primitives';

const POINTS = 200;

const wave = (shift: number) =>
  Array.from(
    { length: POINTS },
    (_, at) => 50 + 35 * Math.sin(at / 14 + shift) + 8 * Math.sin(at * 0.9 + shift),
  );

/** A chart to measure. By default it gets a new line before the last morph has ended; with `every=0` it rests. */
export default function Morph() {
  const { every = '200' } = useLocalSearchParams<{ every?: string }>();
  const [step, setStep] = useState(0);
  useEffect(() => {
    if (every === '0') return undefined;
    const timer = setInterval(() => setStep((before) => before + 1), Number(every));
    return () => clearInterval(timer);
  }, [every]);
  return (
    <Box flex={1} backgroundColor="surfacePage" paddingTop="space6">
      <YesPriceGraph points={wave(step)} height={200} enableScrub />
    </Box>
  );
}
