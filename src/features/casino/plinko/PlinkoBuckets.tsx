/*
 * Draws the strip of numbered cups under the peg board. It keeps no state: the board passes `hit`
 * once the ball lies still, and that cup alone changes its face, outline, glow and number colour.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { useTheme } from '@/theme/theme';
import { Text } from '@/ui/primitives';

import { BUCKET_COUNT } from './board';

/**
 * From the outermost cup to the middle one.
 */
const COLORS = ['#BE3455', '#C2410C', '#A16207', '#15803D', '#1D4ED8'];
/**
 * The right half mirrors the left: of nine cups, bucket 8 gets colour 0 and bucket 5 colour 3.
 * Five colours cover at most ten cups; beyond that the lookup would be undefined.
 */
const colorOf = (bucket: number) => COLORS[bucket < COLORS.length ? bucket : BUCKET_COUNT - 1 - bucket]!;

/**
 * Drawn for the 100 by 48 view box and stretched to whatever width a cup gets.
 */
const CUP = 'M6 2H94L87 41Q86 46 81 46H19Q14 46 13 41Z';

/** The nine cups below the pegs; the one that was hit turns gold. */
export const PlinkoBuckets = memo(function PlinkoBuckets({
  hit,
  height,
}: {
  hit: number | null;
  height: number;
}) {
  const { colors, spacing } = useTheme();
  const gap = spacing.space1;
  return (
    <View style={[styles.strip, { height, gap, paddingHorizontal: gap, paddingBottom: gap }]}>
      {Array.from({ length: BUCKET_COUNT }, (_, bucket) => {
        const isHit = bucket === hit;
        // Must be a six-digit hex colour unless the cup is hit, because the shadow appends B3 to
        // it as alpha, about 70%.
        const face = isHit ? colors.diceGold : colorOf(bucket);
        return (
          <View
            key={bucket}
            style={[
              styles.cup,
              { boxShadow: `0 0 ${isHit ? 12 : 6}px ${face}${isHit ? '' : 'B3'}`, zIndex: isHit ? 1 : 0 },
            ]}
          >
            <Svg viewBox="0 0 100 48" preserveAspectRatio="none" width="100%" height="100%">
              <Path
                d={CUP}
                fill={face}
                stroke={isHit ? colors.diceHeroLabel : 'rgba(255,255,255,0.92)'}
                strokeWidth={3}
                strokeLinejoin="round"
              />
              <Path d="M7 3H93" stroke="rgba(255,255,255,0.96)" strokeWidth={4} strokeLinecap="round" />
            </Svg>
            <View style={styles.label}>
              <Text
                variant="micro"
                color={isHit ? 'diceOnGold' : 'diceHeroLabel'}
                fontVariant={['tabular-nums']}
              >
                {bucket + 1}
              </Text>
            </View>
          </View>
        );
      })}
    </View>
  );
});

const styles = StyleSheet.create({
  strip: { position: 'absolute', left: 0, right: 0, bottom: 0, flexDirection: 'row' },
  cup: { flex: 1, borderRadius: 8 },
  label: {
    position: 'absolute',
    width: '100%',
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
