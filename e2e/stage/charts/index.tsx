/*
 * Shows the chart components with ordinary and extreme data: flat, falling, gappy, single-point
 * and empty lines, and a trade tape with long numbers. The first chart steps through `SERIES` with
 * the `Next` button and reports scrubbing into the text above it. The `Event` case differs from
 * the rest in that it asks the API for a market and draws that one's chart. The link leads to a
 * second screen with charts of its own, laid over this one.
 */
import { Link } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { ScrollView } from 'react-native';

import { useListActiveMarketsQuery } from '@/api/markets';
import { MOCK_POSITION, MOCK_RECENT_TRADES } from '@/market/mockMarkets';
import { useRs, useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { EventHeroChart } from '@/ui/charts/EventHeroChart';
import { Sparkline } from '@/ui/charts/Sparkline';
import { TradeTape } from '@/ui/charts/TradeTape';
import { VelunLineChart } from '@/ui/charts/VelunLineChart';
import { YesPriceGraph } from '@/ui/charts/YesPriceGraph';
import { ThemeToggle } from '@/ui/inputs/ThemeToggle';
import { Box, Text } from '@/ui/primitives';

const HOUR_MS = 3_600_000;
/**
 * Twenty values, to go with the window of 20 hours that the first chart is given.
 */
const DAY = [48, 50, 49, 55, 61, 58, 63, 66, 60, 57, 59, 64, 70, 72, 69, 71, 68, 62, 65, 67];
/**
 * Neighbours differ in length (20, 6, 20, 2 and 200 points), so each step makes the chart go from
 * one number of points to another. The third is the first mirrored about 50, so 48 becomes 52. The
 * last is a slow wave with a ripple and stays between 14 and 86, as the two parts add up to 36 at
 * most.
 */
const SERIES = [
  DAY,
  [30, 42, 38, 41, 55, 52],
  DAY.map((value) => 100 - value),
  [64, 64],
  Array.from({ length: 200 }, (_, at) => 50 + 30 * Math.sin(at / 14) + 6 * Math.sin(at)),
];
/**
 * Undefined if there are no mock trades, which is why the second tape checks it before copying it.
 * Each copy takes its share count as `tradeId`, to keep the ids distinct.
 */
const [TRADE] = MOCK_RECENT_TRADES;

/**
 * The title is also the `testID`, so a case can be found by its heading; two cases with one title
 * couldn't be told apart.
 */
function Case({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Box gap="space2" testID={title}>
      <Text variant="sectionOverline">{title}</Text>
      {children}
    </Box>
  );
}

/** A market of the stand-in servers, as the event screen shows it. */
function LoadedChart() {
  const { data } = useListActiveMarketsQuery({ limit: 1 });
  // Undefined while the request runs, after it fails and when the list is empty. In these cases
  // nothing is drawn, and the case shows its heading alone.
  const marketNo = data?.data[0]?.marketNo;
  const rs = useRs();
  return marketNo ? <EventHeroChart marketNo={marketNo} height={rs(150)} currentYesPct={55} /> : null;
}

export default function ChartsPage() {
  const { colors } = useTheme();
  // Grows without limit and is reduced by the number of series on use, so the fifth press leads
  // from the last series back to `DAY`.
  const [shown, setShown] = useState(0);
  // Undefined means that nobody is scrubbing, and the text reads `live`. During a scrub it holds
  // the value and its time; `toISOString` throws on an invalid date, so the chart must pass a
  // valid one.
  const [picked, setPicked] = useState<string>();
  // Read once, because each scrub step renders the page again; a fresh time would shift both ends
  // of the chart's window under the finger.
  const [nowMs] = useState(() => Date.now());
  return (
    <ScrollView style={{ backgroundColor: colors.surfacePage }}>
      <Box padding="pageGutter" gap="space6">
        <ThemeToggle compact />
        <Link href="/above">Above</Link>
        <Case title="Market">
          <Text testID="picked">{picked ?? 'live'}</Text>
          <YesPriceGraph
            points={SERIES[shown % SERIES.length] ?? []}
            height={200}
            enableScrub
            startMs={nowMs - 20 * HOUR_MS}
            endMs={nowMs}
            onScrub={({ value, date }) => setPicked(`${value} ${date.toISOString()}`)}
            onScrubEnd={() => setPicked(undefined)}
          />
          <Button title="Next" onPress={() => setShown(shown + 1)} />
        </Case>
        <Case title="Event">
          <LoadedChart />
        </Case>
        <Case title="Falling, its end the lowest">
          <YesPriceGraph points={[60, 55, 57, 40, 31]} color="no500" enableScrub />
        </Case>
        <Case title="Flat">
          <YesPriceGraph points={[50, 50, 50]} height={100} />
        </Case>
        <Case title="Gaps">
          <YesPriceGraph points={[Number.NaN, 40, Number.NaN, 55, 50, Number.NaN]} height={100} enableScrub />
        </Case>
        <Case title="One point, and none">
          <YesPriceGraph points={[50]} height={20} />
          <YesPriceGraph points={[]} height={20} />
          <VelunLineChart values={[]} />
          <Sparkline points={[]} />
        </Case>
        <Case title="Straight">
          <VelunLineChart
            values={[88.1, 88.4, 88.2, 89.9, 90.4, 90.1, 91.2]}
            color="warning500"
            height={120}
            horizontalPadding={10}
            enablePanGesture
            enableIndicator
            autoRange
          />
        </Case>
        <Case title="Sparklines">
          <Sparkline points={MOCK_POSITION.spark} />
          <Sparkline points={[4, 9, 2, 14, 6, 18, 3, 20, 22]} color="no500" height={72} smooth />
          <Sparkline points={[5]} strokeDasharray={[2, 3]} fill={false} />
        </Case>
        <Case title="Tape">
          <TradeTape trades={MOCK_RECENT_TRADES} yesLabel="MI" noLabel="PBKS" />
          <TradeTape
            trades={
              TRADE
                ? ['1234567', '123456', '12345', '1234'].map((matchedShares) => ({
                    ...TRADE,
                    tradeId: matchedShares,
                    yesPrice: '—',
                    noPrice: '—',
                    createdAt: 'just now',
                    matchedShares,
                  }))
                : []
            }
            yesLabel="Royal Challengers"
          />
          <TradeTape trades={[]} />
        </Case>
      </Box>
    </ScrollView>
  );
}
