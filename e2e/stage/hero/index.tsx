/*
 * Shows the top of a market's detail page in a state picked by the URL. The page looks up a named
 * case, turns it into a market payload, runs that through the real mapper and passes the result to
 * a wrapper. The wrapper fills the four contexts that the detail components are given and lays out
 * the header, tabs, hero and position section. Choosing a tab, settling and the live ticks change
 * state in the page, which flows back down through the same contexts.
 */
import { useLocalSearchParams } from 'expo-router';
import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import { ScrollView } from 'react-native';
import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import {
  MarketDetailHeader,
  MarketDetailHeaderSkeleton,
} from '@/features/market-detail/hero/MarketDetailHeader';
import { MarketDetailHeroSection } from '@/features/market-detail/hero/MarketDetailHeroSection';
import { MarketDetailLoadingSkeleton } from '@/features/market-detail/hero/MarketDetailLoadingSkeleton';
import { MarketDetailOutcomeTabs } from '@/features/market-detail/hero/MarketDetailOutcomeTabs';
import { MarketDetailPositionSection } from '@/features/market-detail/hero/MarketDetailPositionSection';
import { someMarketData } from '@/features/market-detail/hero/marketData.fixture';
import {
  ActionsContext,
  ChartContext,
  DataContext,
  type MarketDetailData,
  ShellContext,
} from '@/features/market-detail/marketDetailContexts';
import { mapMarketDetailPayload } from '@/market/mappers';
import type { ChartTimeframe, DisplayMarket, MarketDetailPayload } from '@/market/types';
import { Button } from '@/ui/buttons/Button';
import { Box, Text } from '@/ui/primitives';

import { aMarketDetail, anOutcome } from '../../../sandbox/samples/markets';

const HOUR_MS = 3_600_000;
/**
 * Negative hours lie in the past and fractions are fine: 0.4 gives a time 24 minutes from now.
 */
const inHours = (hours: number) => new Date(Date.now() + hours * HOUR_MS).toISOString();
/**
 * Default chart points, oldest first. The "hour" case uses toReversed, which returns a copy, so
 * this shared array keeps its order.
 */
const DAY = [48, 50, 49, 55, 61, 58, 63, 66, 60, 57, 59, 64, 70, 72, 69, 71, 68, 62, 65, 67];

const LONG_TITLE =
  'Will the match between the Royal Challengers of Bengaluru and the Kolkata Knight Riders be decided in a super over after rain has cut it to fewer than fifteen overs a side?';
const LABELS = [
  'Royal Challengers Bengaluru by more than 20 runs',
  'Kolkata Knight Riders',
  'Draw',
  'Abandoned without a result',
  'Moved to another day',
];
/**
 * What a case changes from the ordinary open market. Both times are in hours from now, and a field
 * left out falls back to the page's default. An empty points array is kept as it is, since only a
 * missing one is replaced.
 */
interface Case {
  detail?: Partial<MarketDetailPayload>;
  opensIn?: number;
  closesIn?: number;
  points?: number[];
  options?: string[];
  loading?: boolean;
  /** Sibling titles hold the price that tells them apart. */
  titled?: boolean;
}

/**
 * Shared constants rather than literals at the point of use: a new object or array on each render
 * would change the dependencies of the market memo and defeat it.
 */
const NOTHING: Case = {};
const NO_LABELS: string[] = [];
/**
 * Replaces both outcomes at once. The first keeps the sample's default key and price, while the
 * second is given the key "no" and its own price.
 */
const named = (yes: string, no: string) => ({
  eventMetadata: null,
  outcomes: [
    anOutcome({ outcomeLabel: yes }),
    anOutcome({ outcomeKey: 'no', outcomeLabel: no, realtimePrice: '3.80' }),
  ],
});
const yesNo = named('Yes', 'No');
/**
 * The 96500 in this title matters: the page replaces exactly that text when a sibling market is
 * chosen.
 */
const BITCOIN = { title: 'At 6:30 pm, will Bitcoin be priced at 96500 or above?', ...yesNo };

/**
 * Keyed by the "case" parameter. A name that is not listed here shows the same market as "open".
 */
const CASES: Record<string, Case> = {
  open: {},
  hour: { closesIn: 0.4, opensIn: -10, points: DAY.toReversed() },
  long: {
    detail: {
      title: LONG_TITLE,
      ...named('Royal Challengers Bengaluru by more than 20 runs', 'Kolkata Knight Riders'),
    },
    options: LABELS,
  },
  empty: { points: [] },
  one: { points: [55, 55, 55], detail: yesNo, options: LABELS.slice(1, 4) },
  bitcoin: { detail: BITCOIN, opensIn: -6, closesIn: 3, options: ['96500', '97000', '97500'], titled: true },
  untargeted: { detail: { ...BITCOIN, title: 'Will Bitcoin rise today?' }, opensIn: -6, closesIn: 3 },
  suspended: { detail: { status: 'suspended' } },
  settled: { detail: { status: 'settled', outcomes: [anOutcome({ isWinner: true })] } },
  voided: { detail: { status: 'voided', title: LONG_TITLE } },
  loading: { loading: true },
};

/** The top of a market's page: `/?case=long`, and with `live=5` five ticks a second. */
export default function HeroPage() {
  const {
    case: name = 'open',
    live = '0',
    market: marketNo = '101',
  } = useLocalSearchParams<Record<string, string>>();
  const shown = CASES[name] ?? NOTHING;
  const [yes, setYes] = useState(62);
  // Stays undefined until Settle is pressed, and then overrides the status of the case.
  const [status, setStatus] = useState<string>();
  // Position in the labels, where 0 is the market itself.
  const [chosen, setChosen] = useState(0);
  const [timeframe, setTimeframe] = useState<ChartTimeframe>('1D');
  // Computed once on mount through the initializer. Reading the clock on every render would move
  // the opening and closing times and rebuild the market each time. Switching to another case
  // without a remount therefore keeps the first case's times.
  const [times] = useState(() => ({
    opensAt: inHours(shown.opensIn ?? -30),
    closesAt: inHours(shown.closesIn ?? 51.3),
    nowMs: Date.now(),
  }));
  // With live=5 the timer fires every 1000 / 5 = 200 ms. The value climbs by one up to 71 and then
  // drops to 55. The updater form reads the current value, so the timer need not restart on each
  // tick, and the cleanup stops it when the rate changes or the page goes away.
  useEffect(() => {
    if (live === '0') return undefined;
    const timer = setInterval(() => setYes((before) => (before > 70 ? 55 : before + 1)), 1000 / Number(live));
    return () => clearInterval(timer);
  }, [live]);

  const { options: labels = NO_LABELS, titled = false } = shown;
  const market = useMemo<DisplayMarket>(() => {
    // Later spreads win: the case may replace the default times, and a status set by the button
    // replaces the one from the case. While status is undefined, nothing is spread.
    const detail = { ...times, ...shown.detail, marketNo, ...(status && { status }) };
    const mapped = mapMarketDetailPayload(aMarketDetail(detail));
    // Undefined when the case has no options, in which case the title below is left alone.
    const own = labels[chosen];
    return {
      ...mapped,
      id: chosen === 0 ? marketNo : `${marketNo}-${chosen}`,
      yes,
      ...(titled && own && { title: mapped.title.replace('96500', own) }),
    };
  }, [times, shown, marketNo, status, chosen, labels, titled, yes]);
  // The tabs, with ids in the same pattern as the market above: 101, 101-1, 101-2. Their
  // percentages are fixed, so ticks move only the market on show, and a sixth label would get 0.
  const options = labels.map((label, at) => ({
    ...market,
    id: at === 0 ? marketNo : `${marketNo}-${at}`,
    yes: [62, 29.6, 4, 3, 1][at] ?? 0,
    ...(titled ? { title: `Will Bitcoin be priced at ${label} or above?` } : { chipLabel: label }),
  }));

  // Selection reads the position back out of the id: "101-2" gives 2, and "101" has no second part
  // and gives 0. This relies on a market number without a hyphen. The repeated text at the bottom
  // makes the page long enough to scroll.
  return (
    <Contexts
      market={market}
      marketOptions={options}
      outcomes={aMarketDetail({ ...shown.detail }).outcomes ?? null}
      points={shown.points ?? DAY}
      nowMs={times.nowMs}
      timeframe={timeframe}
      setTimeframe={setTimeframe}
      selectMarket={({ id }) => setChosen(Number(id.split('-')[1] ?? 0))}
      loading={shown.loading ?? false}
    >
      <Box padding="pageGutter" gap="space3">
        <Button title="Settle" onPress={() => setStatus('settled')} />
        {Array.from({ length: 12 }, (_, at) => (
          <Text key={at}>The order book, the trades and the rules of this market stand here.</Text>
        ))}
      </Box>
    </Contexts>
  );
}

interface ContextsProps extends Pick<MarketDetailData, 'market' | 'marketOptions' | 'outcomes'> {
  points: readonly number[];
  nowMs: number;
  timeframe: ChartTimeframe;
  setTimeframe: (timeframe: ChartTimeframe) => void;
  selectMarket: (market: DisplayMarket) => void;
  loading: boolean;
  children: ReactNode;
}

function Contexts({
  market,
  marketOptions,
  outcomes,
  points,
  nowMs,
  timeframe,
  setTimeframe,
  selectMarket,
  loading,
  children,
}: ContextsProps) {
  const { top } = useSafeAreaInsets();
  // Written by the scroll view below and handed to the components through the shell context, so
  // both must use this same value.
  const scrollY = useSharedValue(0);
  const heroCollapseHeight = useSharedValue(0);
  const reduceMotion = useSharedValue(0);
  const marketTransitionProgress = useSharedValue(1);
  // An empty style serves for both page dimming and market transition, so neither changes the
  // look.
  const still = useAnimatedStyle(() => ({}));
  const scrollRef = useRef<ScrollView>(null);
  // Pressing back flips this instead of navigating, and the bookmark state in the header follows
  // it.
  const [saved, setSaved] = useState(false);

  // The top padding of inset plus 56 is repeated on the scroll view below, and the two must stay
  // equal. With an inset of 47 both are 103. The ref is not a dependency because it is the same
  // object on every render.
  const shell = useMemo(
    () => ({
      useLiveData: true,
      showInitialLoading: loading,
      showInitialError: false,
      errorMessage: null,
      isRefreshing: false,
      isTradeSheetOpen: false,
      contentPaddingTop: top + 56,
      footerPadBottom: 14,
      scrollBottom: 168,
      chartReady: true,
      pageDimStyle: still,
      marketTransitionStyle: still,
      marketTransitionProgress,
      scrollRef,
      scrollY,
      heroCollapseHeight,
      reduceMotion,
      // Does nothing, since the scroll view has its own handler that sets scrollY.
      onScroll: () => {},
    }),
    [loading, top, still, marketTransitionProgress, scrollY, heroCollapseHeight, reduceMotion],
  );
  // The saved flag has to be a dependency: the back handler closes over it and would otherwise
  // keep setting the same value.
  const actions = useMemo(
    () => ({
      timeframe,
      setTimeframe,
      selectMarket,
      refetch: () => {},
      onBack: () => setSaved(!saved),
      openTrade: () => {},
    }),
    [timeframe, setTimeframe, selectMarket, saved],
  );
  // The time window is the 20 hours before the mount, whatever the number of points, and it does
  // not advance with the live ticks.
  const chart = useMemo(
    () => ({
      chartPoints: points,
      chartStartMs: nowMs - 20 * HOUR_MS,
      chartEndMs: nowMs,
      chartDataPending: false,
    }),
    [points, nowMs],
  );
  const data = someMarketData({ market, marketOptions, outcomes, isBookmarked: saved });
  return (
    <ShellContext value={shell}>
      <ActionsContext value={actions}>
        <ChartContext value={chart}>
          <DataContext value={data}>
            <Box flex={1} backgroundColor="surfacePage">
              {loading ? (
                <MarketDetailHeaderSkeleton />
              ) : (
                <MarketDetailHeader
                  statusLabel={market.statusLabel}
                  closesAtIso={market.closesAtIso}
                  opensAtIso={market.opensAtIso}
                  marketNo={market.id}
                  isBookmarked={data.isBookmarked}
                  onBack={actions.onBack}
                />
              )}
              <ScrollView
                contentContainerStyle={{ paddingTop: top + 56 }}
                scrollEventThrottle={16}
                onScroll={({ nativeEvent }) => scrollY.set(nativeEvent.contentOffset.y)}
              >
                {loading ? (
                  <MarketDetailLoadingSkeleton />
                ) : (
                  <>
                    <MarketDetailOutcomeTabs />
                    <MarketDetailHeroSection />
                    <MarketDetailPositionSection />
                  </>
                )}
                {children}
              </ScrollView>
            </Box>
          </DataContext>
        </ChartContext>
      </ActionsContext>
    </ShellContext>
  );
}
