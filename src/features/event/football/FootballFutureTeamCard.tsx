/*
 * Draws one market as a card: crest, name and chance on top, then the trade buttons, footer and
 * activity section. The market prop goes through useMarketEntity, and the gauge, footer and
 * activity section are fed from that result, while the buttons, bookmark and fallback name use the
 * prop itself. Pressing the top row calls onOpen; trading goes out through onTrade.
 */
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useMarketEntity } from '@/api/useLiveMarks';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { FootballCrest } from '@/features/sports/kit/FootballCrest';
import type { FootballFutureTeam } from '@/features/sports/matches/footballFuture';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { ExploreCardFooter } from '@/ui/cards/ExploreCardFooter';
import { buildMarketCard } from '@/ui/cards/feedCard';
import { MarketActivitySection } from '@/ui/cards/MarketActivitySection';
import { ProbGauge } from '@/ui/cards/ProbGauge';
import { useIsBookmarked, useToggleBookmark } from '@/ui/cards/useBookmarks';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { FootballFutureTeamButtons } from './FootballFutureTeamButtons';
import { futureTeamName } from './futureMarkets';

interface Props {
  market: DisplayMarket;
  /**
   * With null, the name comes from the market title, and the crest image and the button colour are
   * passed as null.
   */
  team: FootballFutureTeam | null;
  onOpen: () => void;
  onTrade: (market: DisplayMarket, side: TradeSide) => void;
}

/** One team of an open competition: its chance, and a price for and against it. */
export const FootballFutureTeamCard = memo(function FootballFutureTeamCard({
  market,
  team,
  onOpen,
  onTrade,
}: Props) {
  const { t } = useTranslation();
  const live = useMarketEntity(market);
  // Gauge and footer come out of one call, so both describe the same market value; it runs again
  // when that value or the translator changes.
  const { pct, footerParts } = useMemo(() => buildMarketCard(live, t), [live, t]);
  // Decides just whether the footer gets a save handler: without it onToggleSave is undefined,
  // though the saved mark is still passed.
  const signedIn = useAuthFetchEnabled();
  const saved = useIsBookmarked(market.id);
  const { toggle } = useToggleBookmark();
  const name = team?.name ?? futureTeamName(market.title);
  return (
    <Box
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
      style={{ padding: 10, gap: 10 }}
    >
      <Pressable role="button" aria-label={name} onPress={onOpen}>
        <Box flexDirection="row" alignItems="center" style={{ gap: 10 }}>
          <FootballCrest uri={team?.imageUrl ?? null} name={name} size={36} />
          <Text variant="cardTitle" flex={1} {...LETTER_ROOM} numberOfLines={2}>
            {name}
          </Text>
          <ProbGauge pct={pct} />
        </Box>
      </Pressable>
      <FootballFutureTeamButtons
        market={market}
        teamName={name}
        teamColor={team?.color ?? null}
        onTrade={onTrade}
      />
      <ExploreCardFooter
        parts={footerParts}
        investedMarketNo={market.id}
        status={live.status}
        saved={saved}
        onToggleSave={signedIn ? () => toggle(market.id, saved) : undefined}
      />
      <MarketActivitySection market={live} />
    </Box>
  );
});
