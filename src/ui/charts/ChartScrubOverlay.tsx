/*
 * Shows a vertical rule and a small label at a point of a chart. The chart's owner calls
 * `setScrub` on the handle; the point is kept as state in here, and null takes both away again.
 */
import { memo, type Ref, useImperativeHandle, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useRs } from '@/theme/theme';

import { Box, Text } from '../primitives';

export interface ChartScrub {
  /** Pixels from the chart's left edge. */
  x: number;
  timeLabel?: string;
  valueLabel: string;
}

export interface ChartScrubHandle {
  /** Null hides the overlay. */
  setScrub: (scrub: ChartScrub | null) => void;
}

interface Props {
  /** The chart's, in pixels. */
  width: number;
  ref?: Ref<ChartScrubHandle>;
}

/**
 * Fixed, so that the label can be kept within the chart without being measured.
 */
const LABEL_WIDTH = 128;

/**
 * What stands under the finger: a rule and its figures. It lies over the chart and is moved through its handle, so
 * that a moving finger draws nothing else anew.
 */
export const ChartScrubOverlay = memo(function ChartScrubOverlay({ width, ref }: Props) {
  const rs = useRs();
  const [scrub, setScrub] = useState<ChartScrub | null>(null);
  // The handle is made once, as a state setter never changes.
  useImperativeHandle(ref, () => ({ setScrub }), []);
  if (!scrub || width <= 0) return null;

  const edge = rs(2);
  // Centres the label on the finger but keeps it inside the chart. With a width of 300 and an edge
  // of 2, x = 150 gives 86, x = 10 gives 2 and x = 290 gives 170. In a chart too narrow for the
  // label the left edge wins. The rule itself is not held back.
  const left = Math.max(edge, Math.min(scrub.x - LABEL_WIDTH / 2, width - LABEL_WIDTH - edge));
  return (
    <View style={styles.cover}>
      <Box
        testID="scrub-rule"
        position="absolute"
        width={1}
        backgroundColor="borderStrong"
        style={{ left: scrub.x, top: edge, bottom: edge }}
      />
      <Box
        testID="scrub-label"
        position="absolute"
        top={0}
        width={LABEL_WIDTH}
        paddingHorizontal="space2"
        backgroundColor="surfaceCard"
        borderWidth={1}
        borderColor="borderDefault"
        style={[styles.lifted, { left, gap: edge, borderRadius: rs(8), paddingVertical: rs(6) }]}
      >
        {scrub.timeLabel !== undefined && (
          <Text
            variant="micro"
            fontFamily="Inter_500Medium"
            color="textSecondary"
            fontVariant={['tabular-nums']}
            numberOfLines={1}
          >
            {scrub.timeLabel}
          </Text>
        )}
        <Text variant="label" fontFamily="Inter_700Bold" color="textPrimary" fontVariant={['tabular-nums']}>
          {scrub.valueLabel}
        </Text>
      </Box>
    </View>
  );
});

/**
 * `pointerEvents` none lets touches through to the chart below, which would otherwise lose the
 * finger once the overlay appears.
 */
const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  lifted: {
    shadowColor: '#000000',
    shadowOpacity: 0.08,
    shadowRadius: 6,
    shadowOffset: { width: 0, height: 2 },
    elevation: 3,
  },
});
