/*
 * Draws the sample market cards of the splash scene from a fixed list of texts, colours and canvas
 * positions. PredictionCard takes one entry and the layout, turns the sizes into points through
 * px, and puts the icon and question above a thin rule. Below the rule come the yes and no chances
 * with a small trend line, or a row of round marks, depending on which optional field the entry
 * has. The card applies its own size and turn, but not left and top: whoever renders it has to
 * place it.
 */
import { memo } from 'react';
import { View } from 'react-native';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';

import { colorWithAlpha } from '@/theme/colorWithAlpha';
import type { ColorToken } from '@/theme/palette';
import { useTheme } from '@/theme/theme';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, Text } from '@/ui/primitives';

import type { SplashLayout } from './useSplashLayout';

/**
 * One round mark on a card. The code is both its text and its React key, so it must differ from
 * the others on the same card; fill and ink are plain colours, not theme tokens, and stay the same
 * in light and dark.
 */
interface Badge {
  code: string;
  fill: string;
  ink: string;
}

/** Places and sizes are in units of the canvas, the turn in degrees. */
export interface SplashCard {
  id: string;
  left: number;
  top: number;
  width: number;
  height: number;
  /**
   * Negative leans to the left, positive to the right.
   */
  rotation: number;
  icon: IconName;
  iconColor: ColorToken;
  /**
   * Broken into lines by hand, because each part is drawn on a single line and cut off if it is
   * too long. The text of a part is also its key, so the two must differ.
   */
  question: [string, string];
  /**
   * Percentages, shown as they are given. Neither is worked out from the other, so an entry must
   * itself see that they add up, as 65 and 35 do; the trend is likewise set by hand.
   */
  chances?: { yes: number; no: number; trend: Trend };
  badges?: Badge[];
}

type Trend = 'up' | 'down';

/**
 * The order counts: the screen starts each card 80 ms after the one before it, by its index here.
 * The id is the React key there, so it must be unique.
 */
export const PREDICTION_CARDS: SplashCard[] = [
  {
    id: 't20',
    left: 60,
    top: 962,
    width: 272,
    height: 206,
    rotation: -3,
    icon: 'trophy',
    iconColor: 'splashGlow',
    question: ['Will India win the', 'T20 World Cup 2026?'],
    chances: { yes: 65, no: 35, trend: 'up' },
  },
  {
    id: 'btc',
    left: 502,
    top: 952,
    width: 272,
    height: 202,
    rotation: 3,
    icon: 'chartBars',
    iconColor: 'splashGlowAlt',
    question: ['Bitcoin price above', '$100K by Dec 2026?'],
    chances: { yes: 72, no: 28, trend: 'up' },
  },
  {
    id: 'rates',
    left: 76,
    top: 1232,
    width: 260,
    height: 206,
    rotation: -3,
    icon: 'bank',
    iconColor: 'splashGlow',
    question: ['Will interest rates', 'be cut in 2025?'],
    chances: { yes: 40, no: 60, trend: 'down' },
  },
  {
    id: 'ipl',
    left: 490,
    top: 1240,
    width: 274,
    height: 198,
    rotation: 3,
    icon: 'star',
    iconColor: 'warning500',
    question: ['Which team will win', 'IPL 2026?'],
    badges: [
      { code: 'MI', fill: '#1B4B9B', ink: '#FFFFFF' },
      { code: 'CSK', fill: '#F5C518', ink: '#1A1A00' },
      { code: 'RCB', fill: '#C0182B', ink: '#FFFFFF' },
      { code: 'KKR', fill: '#5B2A86', ink: '#FFFFFF' },
      { code: 'GT', fill: '#0B2545', ink: '#FFFFFF' },
    ],
  },
];

interface Props {
  card: SplashCard;
  layout: SplashLayout;
}

/** A sample market. */
export const PredictionCard = memo(function PredictionCard({ card, layout: { px } }: Props) {
  const { colors } = useTheme();
  // The edge of the round marks needs the colour itself to make it translucent, while Icon takes
  // the token's name.
  const accent = colors[card.iconColor];
  return (
    <View
      style={{
        width: px(card.width),
        height: px(card.height),
        padding: px(20),
        borderRadius: px(24),
        borderWidth: 1,
        borderColor: colors.splashSurfaceBorder,
        backgroundColor: colorWithAlpha(colors.splashSurface, 0.86),
        shadowColor: colors.shadowBase,
        shadowOffset: { width: 0, height: px(16) },
        shadowOpacity: 0.35,
        shadowRadius: px(28),
        elevation: 12,
        transform: [{ rotate: `${card.rotation}deg` }],
      }}
    >
      <Box flexDirection="row" alignItems="center" style={{ gap: px(14) }}>
        <Box
          alignItems="center"
          justifyContent="center"
          borderWidth={1}
          style={{
            width: px(46),
            height: px(46),
            borderRadius: px(14),
            borderColor: colorWithAlpha(colors.splashGlow, 0.22),
            backgroundColor: colorWithAlpha(colors.splashGlow, 0.14),
          }}
        >
          <Icon name={card.icon} size={px(24)} stroke={2} color={card.iconColor} />
        </Box>
        <Box flexShrink={1}>
          {card.question.map((line) => (
            <Text
              key={line}
              variant="cardTitle"
              fontSize={px(16)} // the longest line just fits
              lineHeight={px(24)}
              allowFontScaling={false} // drawn to scale, like all of the scene
              numberOfLines={1}
            >
              {line}
            </Text>
          ))}
        </Box>
      </Box>
      <Box height={1} style={{ marginTop: px(16), backgroundColor: colors.splashSurfaceBorder }} />
      {card.chances && <Chances {...card.chances} px={px} />}
      {card.badges && (
        <Box flexDirection="row" style={{ marginTop: px(18), gap: px(8) }}>
          {card.badges.map((badge) => (
            <TeamMark key={badge.code} {...badge} edge={colorWithAlpha(accent, 0.35)} px={px} />
          ))}
        </Box>
      )}
    </View>
  );
});

type Px = SplashLayout['px'];

function Chances({ yes, no, trend, px }: { yes: number; no: number; trend: Trend; px: Px }) {
  // Without "as const" the colour names would widen to plain strings and no longer pass as tokens.
  const rows = [
    { label: 'Yes', chance: yes, color: 'actionYes500' },
    { label: 'No', chance: no, color: 'actionNo500' },
  ] as const;
  const line = {
    variant: 'labelStrong',
    fontSize: px(23),
    lineHeight: px(34),
    allowFontScaling: false,
  } as const;
  // The fixed label width lines up the two percentages, whatever the length of "Yes" and "No". The
  // sparkline's 100 by 51 keeps close to the 118 to 60 of its viewBox, so the drawing fills its
  // place almost exactly.
  return (
    <Box flexDirection="row" justifyContent="space-between" style={{ marginTop: px(14) }}>
      <Box>
        {rows.map(({ label, chance, color }) => (
          <Box key={label} flexDirection="row">
            <Text {...line} color={color} style={{ width: px(58) }}>
              {label}
            </Text>
            <Text {...line} color={color} fontVariant={['tabular-nums']}>
              {chance}%
            </Text>
          </Box>
        ))}
      </Box>
      <Sparkline trend={trend} width={px(100)} height={px(51)} />
    </Box>
  );
}

function TeamMark({ code, fill, ink, edge, px }: Badge & { edge: string; px: Px }) {
  return (
    <Box
      alignItems="center"
      justifyContent="center"
      borderRadius="full"
      borderWidth={1}
      style={{ width: px(40), height: px(40), borderColor: edge, backgroundColor: fill }}
    >
      <Text
        variant="microBold"
        fontSize={px(15)}
        lineHeight={px(18)}
        allowFontScaling={false}
        style={{ color: ink }}
      >
        {code}
      </Text>
    </Box>
  );
}

const SPARKLINE_VIEWBOX = '0 0 118 60';
/**
 * In units of the viewBox, where y grows downward: "up" climbs from y 52 to y 5. The paths stay
 * open, since the same string is stroked as it is and extended into a closed area for the fill.
 */
const SPARKLINE_PATHS: Record<Trend, string> = {
  up: 'M2 52L14 45L24 49L36 34L48 39L60 27L72 31L84 18L96 23L112 5',
  down: 'M2 9L14 17L24 13L36 26L48 21L60 34L72 29L84 40L96 35L112 51',
};

const Sparkline = memo(function Sparkline({
  trend,
  width,
  height,
}: {
  trend: Trend;
  width: number;
  height: number;
}) {
  const { actionYes500, actionNo500 } = useTheme().colors;
  const color = trend === 'up' ? actionYes500 : actionNo500;
  const line = SPARKLINE_PATHS[trend];
  // The id carries the trend because the gradient's colour depends on it. On the web ids count for
  // the whole page, so two cards may share one just because their gradients are equal.
  const fill = `splashSpark-${trend}`;
  // The filled area goes on from the line's last point to both bottom corners and closes. For "up"
  // that is from 112,5 to 118,60, along the bottom to 0,60 and back to 2,52. It is drawn first, so
  // that the stroke lies on top.
  return (
    <Svg width={width} height={height} viewBox={SPARKLINE_VIEWBOX}>
      <Defs>
        <LinearGradient id={fill} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={color} stopOpacity={0.28} />
          <Stop offset="1" stopColor={color} stopOpacity={0} />
        </LinearGradient>
      </Defs>
      <Path d={`${line}L118 60L0 60Z`} fill={`url(#${fill})`} />
      <Path
        d={line}
        fill="none"
        stroke={color}
        strokeWidth={3}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
});
