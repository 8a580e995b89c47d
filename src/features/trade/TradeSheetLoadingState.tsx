/*
 * Draws grey blocks in the rough shape of the order form until its data is there. It uses the same
 * TradeSheetFrame as the form, so padding and gaps match when the form takes its place. It needs
 * neither props nor the trade sheet's contexts, which lets the host show it before a provider
 * exists and the gate show it again under one.
 */
import { useRs } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box } from '@/ui/primitives';

import { TradeSheetFrame } from './TradeSheetFrame';

/** Keeps the places of the order form while the market is on its way. */
export function TradeSheetLoadingState() {
  // Fixed sizes go through rs like those of the form, while percentages and flex follow the width
  // of the sheet.
  const rs = useRs();
  // The sizes are set by hand and not measured, so a section of the form that changes its height
  // needs the same change here, or the content jumps when it arrives. The bar's two parts fill it,
  // 58% + 42% = 100%, and the row of three divides its width as 33 : 33 : 34.
  return (
    <TradeSheetFrame>
      <SkeletonBlock width="40%" height={rs(14)} style={{ alignSelf: 'center' }} />
      <Box gap="space2">
        <Box flexDirection="row" justifyContent="space-between">
          <SkeletonBlock width={rs(96)} height={rs(10)} />
          <SkeletonBlock width={rs(42)} height={rs(14)} />
        </Box>
        <Box flexDirection="row" height={rs(6)} borderRadius="full" overflow="hidden">
          <Box width="58%" backgroundColor="neutral200" />
          <Box width="42%" backgroundColor="neutral100" />
        </Box>
        <Box flexDirection="row" justifyContent="space-between">
          <SkeletonBlock width={rs(68)} height={rs(10)} />
          <SkeletonBlock width={rs(68)} height={rs(10)} />
        </Box>
      </Box>
      <Box flexDirection="row" gap="space2">
        <SkeletonBlock height={rs(38)} style={{ flex: 1 }} />
        <SkeletonBlock height={rs(38)} style={{ flex: 1 }} />
      </Box>
      <SkeletonBlock height={rs(58)} />
      <SkeletonBlock height={rs(78)} />
      <Box flexDirection="row" gap="space2">
        <SkeletonBlock height={rs(44)} style={{ flex: 33 }} />
        <SkeletonBlock height={rs(44)} style={{ flex: 33 }} />
        <SkeletonBlock height={rs(44)} style={{ flex: 34 }} />
      </Box>
      <SkeletonBlock height={rs(88)} />
      <Box
        borderTopWidth={1}
        borderColor="surfaceDivider"
        backgroundColor="surfaceCard"
        paddingTop="space3"
        gap="space3"
      >
        <Box flexDirection="row" justifyContent="space-between">
          <SkeletonBlock width={rs(94)} height={rs(10)} />
          <SkeletonBlock width={rs(84)} height={rs(12)} />
        </Box>
        <SkeletonBlock height={rs(12)} />
        <SkeletonBlock height={rs(52)} borderRadius="lg" />
        <SkeletonBlock width="46%" height={rs(10)} style={{ alignSelf: 'center' }} />
      </Box>
    </TradeSheetFrame>
  );
}
