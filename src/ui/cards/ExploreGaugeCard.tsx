import { memo, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useAuthFetchEnabled } from '@/core/store/auth';
import type { TradeSide } from '@/market/types';
import { useMarketEntity } from '@/market/useLiveMarks';

import { StatusPill } from '../badges/StatusPill';
import { useCategoryIconUrl } from '../badges/useCategoryIconUrl';
import { Box, LETTER_ROOM, Text } from '../primitives';
import { ExploreCardFooter } from './ExploreCardFooter';
import { ExploreIconSquare } from './ExploreIconSquare';
import { buildMarketCard, type CardMarket, type MarketFeedCard } from './feedCard';
import { HotCategoryBadges } from './HotCategoryBadges';
import { MatchSideButton } from './MatchSideButton';
import { ProbGauge } from './ProbGauge';
import { useIsBookmarked, useToggleBookmark } from './useBookmarks';

interface Actions {
  onOpen?: () => void;
  onTrade?: (side: TradeSide) => void;
  selected?: boolean;
  /** Only with it the card has a checkbox. */
  onToggleSelect?: () => void;
  /** Drawn at the foot of the card. */
  children?: ReactNode;
}

interface Props extends MarketFeedCard, Actions {
  /** Of the category, for a market without a picture. */
  iconUrl?: string | null;
}

const isPrice = (price: number) => Number.isFinite(price) && price > 0;

/** A feed's card for one market: its chance, and a button for each side. */
export const ExploreGaugeCard = memo(function ExploreGaugeCard({
  marketNo,
  iconName,
  iconColor,
  imageUrl,
  iconUrl,
  matchupTeams,
  title,
  hotTag,
  category,
  pct,
  upLabel,
  downLabel,
  yesPrice,
  noPrice,
  live,
  tradingInactive,
  suspended,
  footerParts,
  onOpen,
  onTrade,
  selected = false,
  onToggleSelect,
  children,
}: Props) {
  const { t } = useTranslation();
  const signedIn = useAuthFetchEnabled();
  const saved = useIsBookmarked(marketNo);
  const { toggle } = useToggleBookmark();
  return (
    <Box
      borderWidth={1}
      borderColor={selected ? 'brand500' : 'borderDefault'}
      borderRadius="lg"
      backgroundColor="surfaceCard"
      style={{ padding: 10, gap: 10 }}
    >
      {hotTag && <HotCategoryBadges hotTag={hotTag} category={category} />}
      <Pressable role="button" onPress={onOpen}>
        <Box flexDirection="row" alignItems="center" style={{ gap: 10 }}>
          <ExploreIconSquare
            iconName={iconName}
            color={iconColor}
            imageUrl={imageUrl ?? iconUrl}
            matchupTeams={matchupTeams}
            live={live}
          />
          <Text variant="cardTitle" flex={1} {...LETTER_ROOM} numberOfLines={2}>
            {title}
          </Text>
          <ProbGauge pct={pct} />
        </Box>
      </Pressable>
      {suspended && (
        <StatusPill kind="suspended" compact>
          {t('common.suspended')}
        </StatusPill>
      )}
      <Box flexDirection="row" style={{ gap: 6 }}>
        <MatchSideButton
          side="yes"
          size="md"
          label={upLabel}
          price={isPrice(yesPrice) ? yesPrice : pct / 10}
          disabled={tradingInactive}
          onPress={() => onTrade?.('yes')}
        />
        <MatchSideButton
          side="no"
          size="md"
          label={downLabel}
          price={isPrice(noPrice) ? noPrice : Math.max(0.01, (100 - pct) / 10)}
          disabled={tradingInactive}
          onPress={() => onTrade?.('no')}
        />
      </Box>
      <ExploreCardFooter
        live={live}
        parts={footerParts}
        investedMarketNo={marketNo}
        saved={saved}
        onToggleSave={signedIn && marketNo ? () => toggle(marketNo, saved) : undefined}
        selected={selected}
        onToggleSelect={onToggleSelect}
      />
      {children}
    </Box>
  );
});

interface LiveProps extends Actions {
  market: CardMarket;
  /** Hidden pages pass false and don't follow live prices. */
  liveEnabled?: boolean;
  showCategory?: boolean;
}

/** The card of a market, with its live price. */
export const ExploreLiveGaugeCard = memo(function ExploreLiveGaugeCard({
  market,
  liveEnabled = true,
  showCategory = false,
  ...actions
}: LiveProps) {
  const { t } = useTranslation();
  const live = useMarketEntity(market, { enabled: liveEnabled });
  const iconFor = useCategoryIconUrl();
  const card = buildMarketCard(live, t, showCategory);
  return <ExploreGaugeCard {...card} iconUrl={iconFor(market.category)} {...actions} />;
});
