/*
 * Draws the small sign for one thing that happened in a match, chosen by kind: cards are plain
 * coloured boxes, the plus is an icon, and the rest is vector art in a 24 by 24 field. The size is
 * scaled once at the top, and each branch works with the scaled value. An unknown kind draws
 * nothing.
 */
import { memo, type ReactNode } from 'react';
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';
import { FootballBallArt } from '@/ui/badges/HomeCategoryGlyph';
import { Box, Icon } from '@/ui/primitives';

/** The ball over a card, in the light and in the dark. */
export const footballGoal = { ballFill: '#FFFFFF', ballInk: '#0B0E14' } as const;

interface Props {
  /** As the timeline and the statistics name what happened; others have no glyph. */
  kind: string;
  /** Scaled here. */
  size?: number;
  /** A ball that covers what lies under it. */
  solid?: boolean;
}

const BOOT = 'M4 5.5h5.2l1.3 4.2 6.9 2.1c2 .6 3.1 1.9 3.1 3.7v1.3H4Z';
/**
 * The boot's sole lies at 16.8. These strokes start at 18.2 and their round ends reach 0.9 further
 * up, to 17.3, which leaves a thin gap below the sole.
 */
const STUDS = 'M6.5 18.2v1.6M12 18.2v1.6M17.5 18.2v1.6';
const POLE = 'M7 3.5v17M3.5 20.5h9';
/**
 * Starts at 7.5, within the pole's stroke, which covers 6.1 to 7.9, so no gap shows between the
 * two.
 */
const PENNANT = 'M7.5 4 19 8.3 7.5 12.6Z';

export const FootballGlyph = memo(function FootballGlyph({
  kind,
  size: designSize = 14,
  solid = false,
}: Props) {
  const { colors } = useTheme();
  const size = useRs()(designSize);
  const testID = `football-glyph-${kind}`;
  const ink = colors.textPrimary;
  const drawing = (art: ReactNode) => (
    <Svg testID={testID} width={size} height={size} viewBox="0 0 24 24" fill="none">
      {art}
    </Svg>
  );
  const lines = (d: string) => <Path d={d} stroke={ink} strokeWidth={1.8} strokeLinecap="round" />;
  // With solid the ball takes the fixed pair of colours, the same in both themes; the colour
  // passed in counts for the open ball alone.
  const ball = (color: string) =>
    drawing(
      solid ? (
        <FootballBallArt ink={footballGoal.ballInk} fill={footballGoal.ballFill} />
      ) : (
        <FootballBallArt ink={color} />
      ),
    );

  // All hooks have run before this point, so a kind that changes between draws does not alter
  // their order.
  switch (kind) {
    case 'yellow_card':
    case 'red_card':
      return (
        <Cards testID={testID}>
          <Booking size={size} testID={testID} color={kind} />
        </Cards>
      );
    // The red card is drawn later and so lies over the yellow one. Each is 0.64 of the size wide
    // and the second is pulled back by 0.29, which makes 0.99 together: the pair fits the width of
    // a single glyph.
    case 'second_yellow':
      return (
        <Cards testID={testID}>
          <Booking size={size} testID={testID} color="yellow_card" />
          <View style={{ marginLeft: -0.29 * size }}>
            <Booking size={size} testID={testID} color="red_card" />
          </View>
        </Cards>
      );
    case 'goal':
      return ball(ink);
    case 'own_goal':
      return ball(colors.no500);
    case 'assist':
      return drawing(
        <>
          <Path d={BOOT} fill={ink} />
          {lines(STUDS)}
        </>,
      );
    case 'corner':
      return drawing(
        <>
          {lines(POLE)}
          <Path d={PENNANT} fill={ink} />
        </>,
      );
    case 'added_time':
      return (
        <View testID={testID}>
          <Icon name="plus" size={size} stroke={2.6} color="textPrimary" />
        </View>
      );
    default:
      return null;
  }
});

const Cards = ({ testID, children }: { testID: string; children: ReactNode }) => (
  <View testID={testID} style={{ flexDirection: 'row', alignItems: 'center' }}>
    {children}
  </View>
);

/**
 * Using satisfies checks the values as colour tokens yet keeps the two exact keys, from which
 * BookingProps takes its type.
 */
const CARD_COLORS = { yellow_card: 'warning500', red_card: 'no500' } satisfies Record<string, ColorToken>;

interface BookingProps {
  size: number;
  testID: string;
  color: keyof typeof CARD_COLORS;
}

const Booking = ({ size, testID, color }: BookingProps) => (
  <Box
    testID={`${testID}-${color.replace('_', '-')}`}
    backgroundColor={CARD_COLORS[color]}
    style={{ width: 0.64 * size, height: 0.86 * size, borderRadius: 2 }}
  />
);
