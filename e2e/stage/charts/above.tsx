import { Sparkline } from '@/ui/charts/Sparkline';
import { YesPriceGraph } from '@/ui/charts/YesPriceGraph';
import { Box } from '@/ui/primitives';

/** A screen over another whose charts have the same colour. */
export default function Above() {
  return (
    <Box flex={1} backgroundColor="surfacePage" padding="pageGutter" gap="space6">
      <YesPriceGraph points={[40, 55, 50, 62]} />
      <Sparkline points={[4, 9, 2, 14]} height={72} />
    </Box>
  );
}
