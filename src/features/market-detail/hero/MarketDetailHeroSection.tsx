/*
 * Chooses what stands at the top of a market page: a static title for a settled or voided market,
 * the collapsible hero with its chart for the others. The data comes from the market detail
 * contexts, so the section takes no props. The scroll offset and collapse height are shared values
 * passed on to the collapsible hero, which writes its measured height back into the second.
 */
import Animated from 'react-native-reanimated';

import { isGenericYesNoLabel } from '@/market/outcomes';
import type { DisplayMarket } from '@/market/types';
import { useTheme } from '@/theme/theme';
import { Box } from '@/ui/primitives';

import {
  useMarketDetailActions,
  useMarketDetailChartContext,
  useMarketDetailDataContext,
  useMarketDetailShell,
} from '../marketDetailContexts';
import { ExpandableLine } from './ExpandableLine';
import { HeroTitle } from './HeroTitle';
import { MarketCollapsibleHero } from './MarketCollapsibleHero';
import { MarketHero } from './MarketHero';

/** The top of the page: the open market with its chart, or the plain title of one that is over. */
export function MarketDetailHeroSection() {
  const { pageGutter, space3 } = useTheme().spacing;
  const { pageDimStyle, scrollY, heroCollapseHeight, reduceMotion } = useMarketDetailShell();
  const { isSettled, isVoided } = useMarketDetailDataContext();
  return (
    <Animated.View style={pageDimStyle}>
      {isSettled || isVoided ? (
        <ClosedMarketTitleHeader />
      ) : (
        <MarketCollapsibleHero
          scrollY={scrollY}
          collapseHeight={heroCollapseHeight}
          reduceMotion={reduceMotion}
          style={{ paddingHorizontal: pageGutter, paddingVertical: space3 }}
        >
          <OpenMarketHero />
        </MarketCollapsibleHero>
      )}
    </Animated.View>
  );
}

/**
 * Calls the chart hook here and not in the section, so a settled or voided market does not depend
 * on chart data.
 */
function OpenMarketHero() {
  const { chartReady } = useMarketDetailShell();
  const { timeframe, setTimeframe } = useMarketDetailActions();
  const { market } = useMarketDetailDataContext();
  const { chartPoints, chartStartMs, chartEndMs, chartDataPending } = useMarketDetailChartContext();
  return (
    <MarketHero
      market={market}
      tf={timeframe}
      onChangeTf={setTimeframe}
      points={chartPoints}
      chartStartMs={chartStartMs}
      chartEndMs={chartEndMs}
      chartReady={chartReady}
      chartDataLoading={chartDataPending}
    />
  );
}

/** Who played against whom, where the market says so. */
function matchupOf({
  teamA,
  teamB,
  yesOutcomeLabel,
  noOutcomeLabel,
  eventShortName,
}: DisplayMarket): string | null {
  // The order is the preference: team names before outcome labels. Missing names become empty
  // strings, which the test below rejects.
  const pairs = [
    [teamA?.name, teamB?.name], // "Yes" and "No" on a market without teams
    [yesOutcomeLabel, noOutcomeLabel],
  ].map((names) => names.map((name) => name?.trim() ?? ''));
  // Both names of a pair must pass. "Yes" and "No" are skipped, while "Lions" and "Tigers" give
  // "Lions vs Tigers".
  const named = pairs.find((names) => names.every((name) => name !== '' && !isGenericYesNoLabel(name)));
  if (named) return named.join(' vs ');
  // The last resort is used unchanged, and only if it contains "vs" in upper or lower case.
  // Otherwise null leaves the line out.
  return eventShortName && /vs/i.test(eventShortName) ? eventShortName : null;
}

function ClosedMarketTitleHeader() {
  const { market } = useMarketDetailDataContext();
  const matchup = matchupOf(market);
  return (
    <Box paddingHorizontal="pageGutter" paddingVertical="space3" gap="space1">
      <HeroTitle>{market.title}</HeroTitle>
      {matchup && <ExpandableLine>{matchup}</ExpandableLine>}
    </Box>
  );
}
