/*
 * Holds the small texts around the hero's chart: the YES chance, the market's volume and trades,
 * the change over a time, and the bitcoin price with its change. Live figures come through a
 * context or the bitcoin hook, so an update needn't pass through the props of the hero. The chart
 * writes the point under the finger into a store, and the YES readout prefers it to the live
 * chance. Both kinds of change share one way of showing rise and fall.
 */
import { createContext, use, useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { type ModuleStore, useModuleStore } from '@/core/moduleStore';
import { NO_FIGURE } from '@/market/money';
import type { ChartTimeframe, DisplayMarket } from '@/market/types';
import { motion, motionTiming, useMotionDuration } from '@/theme/motion';
import { useRs } from '@/theme/theme';
import { formatTradeCount } from '@/ui/cards/feedCard';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { LETTER_ROOM, Text } from '@/ui/primitives';

import { formatDollars } from '../bitcoin/bitcoinFeed';
import { useBitcoinSpot } from '../bitcoin/BitcoinSpot';

const PULSE = 1.04;
const FADED = 0.4;

/** What changes with every trade goes straight to the texts that show it; the rest of the hero stays as it is. */
export const HeroFigures = createContext<Pick<DisplayMarket, 'yes' | 'volume' | 'trades'>>({
  yes: 50,
  volume: NO_FIGURE,
  trades: 0,
});

/** The YES chance. While a finger is on the chart, that of the point below it. */
export function HeroYesReadout({ scrubbed }: { scrubbed: ModuleStore<number | null> }) {
  const { yes } = use(HeroFigures);
  const rs = useRs();
  const fastMs = useMotionDuration(motion.motionFast);
  const fadeMs = useMotionDuration();
  const picked = useModuleStore(scrubbed);
  // Compared with null, since a point of 0 is a real chance; the ?? below keeps it for the same
  // reason.
  const isScrubbing = picked !== null;
  const scale = useSharedValue(1);
  const opacity = useSharedValue(1);

  // Starts as the first chance, so nothing pulses on mount. It also stops a pulse when the effect
  // runs again only because the duration changed.
  const shownYes = useRef(yes);
  useEffect(() => {
    if (shownYes.current === yes) return;
    shownYes.current = yes;
    const leg = motionTiming(fastMs);
    // Up to 1.04 and back to 1, each leg taking the fast duration.
    scale.set(withSequence(withTiming(PULSE, leg), withTiming(1, leg)));
  }, [yes, fastMs, scale]);

  useEffect(() => {
    if (!isScrubbing) return undefined;
    // The work is in the cleanup, which runs when the finger leaves the chart: the number jumps
    // back to the live chance, and the fade softens that.
    return () => {
      // Drops to 0.4 at once; the next line then animates from there to 1.
      opacity.set(FADED);
      opacity.set(withTiming(1, motionTiming(fadeMs)));
    };
  }, [isScrubbing, fadeMs, opacity]);

  const style = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ scale: scale.get() }],
  }));
  return (
    <Animated.View style={[{ minWidth: rs(68) }, style]}>
      <Text variant="displayAmount" textAlign="right" fontVariant={['tabular-nums']} numberOfLines={1}>
        {Math.round(picked ?? yes)}
        <Text variant="h2">%</Text>
      </Text>
    </Animated.View>
  );
}

/** The match's format and how much the market is traded. */
export function HeroMeta({ format }: { format?: string }) {
  const { t } = useTranslation();
  const { volume, trades } = use(HeroFigures);
  // A part that is missing turns into a falsy value and is filtered out, so no stray separator is
  // left. With 0 trades and no volume, the format stands alone.
  const items = [
    format,
    volume && volume !== NO_FIGURE && `${t('market.vol')} ${volume}`,
    trades > 0 && formatTradeCount(trades, t),
  ].filter(Boolean);
  if (items.length === 0) return null;
  return (
    <Text
      variant="caption"
      color="textSecondary"
      fontVariant={['tabular-nums']}
      {...LETTER_ROOM}
      numberOfLines={2}
    >
      {items.join(' · ')}
    </Text>
  );
}

/** Between the first and the last point, in percentage points; null where there is nothing to compare. */
export function chartDelta(points: readonly number[]): number | null {
  const [first] = points;
  const last = points.at(-1);
  // A single point is both first and last and would give 0, so the length is checked too.
  if (first === undefined || last === undefined || points.length < 2) return null;
  // Rounded to one decimal: from 50 to 62.34 gives 12.3.
  return Math.round((last - first) * 10) / 10;
}

/**
 * No change counts as a rise, in the arrow and in the colour alike.
 */
const arrow = (change: number) => (change >= 0 ? '▲' : '▼');
const toneOf = (change: number) => (change >= 0 ? 'yes500' : 'no500');

function Change({ value, children }: { value: number; children: string }) {
  return (
    <Text
      variant="metaStrong"
      color={toneOf(value)}
      textAlign="right"
      fontVariant={['tabular-nums']}
      {...LETTER_ROOM}
      numberOfLines={1}
    >
      {`${arrow(value)} ${children}`}
    </Text>
  );
}

export function HeroDelta({ delta, timeframe }: { delta: number | null; timeframe: ChartTimeframe }) {
  const { t } = useTranslation();
  if (delta === null) return null;
  // The sign is dropped because the arrow shows it: -3.2 reads as ▼ 3.2.
  const points = `${Math.abs(delta)} ${t('market.pts')}`;
  return <Change value={delta}>{`${points} · ${t(`market.since${timeframe}`)}`}</Change>;
}

export function HeroBtcPrice() {
  const rs = useRs();
  const { price } = useBitcoinSpot();
  // Null until a price is known; the block holds its place meanwhile.
  if (price === null) return <SkeletonBlock width={rs(88)} height={rs(28)} />;
  return (
    <Text variant="h2" textAlign="right" fontVariant={['tabular-nums']} numberOfLines={1}>
      ${formatDollars(price, 2)}
    </Text>
  );
}

export function HeroBtcChange() {
  const { t } = useTranslation();
  const { changePct } = useBitcoinSpot();
  // Without a change there is no placeholder, unlike the price. Otherwise -0.456 reads as ▼ 0.46%.
  if (changePct === null) return null;
  return (
    <Change value={changePct}>{`${Math.abs(changePct).toFixed(2)}% · ${t('market.btcSession')}`}</Change>
  );
}
