/*
 * Draws a group of related markets as one card with a row of chips to choose between them. The
 * choice is held by useGroupChoice; the selected market it returns goes to the head, the trade
 * buttons, the footer and the activity section, so they change together when a chip is pressed.
 * Head, trade strip and footer each look up the live state of that market themselves through
 * useMarketEntity. Opening and trading are left to the two callbacks of the parent.
 */
import { memo, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView } from 'react-native';

import { useMarketEntity } from '@/api/useLiveMarks';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { marketsHotTag } from '@/market/categoryList';
import { groupChipLabels } from '@/market/chipLabel';
import { isMarketSuspended, isMarketTradingInactive } from '@/market/marketStatus';
import { sideLabels } from '@/market/sides';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { StatusPill } from '@/ui/badges/StatusPill';
import { useCategoryIconUrl } from '@/ui/badges/useCategoryIconUrl';
import { ExploreCardFooter } from '@/ui/cards/ExploreCardFooter';
import { ExploreIconSquare } from '@/ui/cards/ExploreIconSquare';
import { buildMarketCard, type CardMarket } from '@/ui/cards/feedCard';
import { HotCategoryBadges } from '@/ui/cards/HotCategoryBadges';
import { MarketActivitySection } from '@/ui/cards/MarketActivitySection';
import { MatchSideButton } from '@/ui/cards/MatchSideButton';
import { ProbGauge } from '@/ui/cards/ProbGauge';
import { useIsBookmarked, useToggleBookmark } from '@/ui/cards/useBookmarks';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { MarketGroup } from './eventMarketList';
import { useGroupChoice } from './groupChoices';
import { GroupedMarketChip } from './GroupedMarketChip';

/**
 * Up to this many chips share the width of a compact card; with more of them the row scrolls.
 */
const MOST_IN_A_ROW = 3;

interface Props {
  group: MarketGroup;
  onOpen: (market: DisplayMarket) => void;
  /**
   * Gets the live market from the trade strip, whereas onOpen gets the selected one as the group
   * holds it.
   */
  onTrade: (market: DisplayMarket, side: TradeSide) => void;
  compact?: boolean;
}

/** Markets that differ by a line or a team, on one card: it shows the one that the user picks. */
export const GroupedMarketCard = memo(function GroupedMarketCard({
  group,
  onOpen,
  onTrade,
  compact = false,
}: Props) {
  const { markets, groupTitle } = group;
  const { selected, hasJustChanged, choose } = useGroupChoice(group);
  const hotTag = marketsHotTag(markets);
  // A group without a selected market draws nothing. This stands after the hook, which has to run
  // on every render, and before the first use of selected.
  if (!selected) return null;
  // Matched to the markets by position, so the labels have to stay in the order of the list that
  // is mapped below.
  const chips = groupChipLabels(markets);
  // Three markets on a compact card share the row, four scroll; on a regular card the row scrolls
  // whatever their number.
  const fill = compact && markets.length <= MOST_IN_A_ROW;
  // While hasJustChanged is set, the trade buttons let touches pass, so a quick second tap can't
  // trade a market that has only just been put there. The key on the activity section makes React
  // start it afresh for each market, so no state is carried from one to the next. The selected
  // market's own title is added under the chips only when the group has a title, as the head shows
  // it otherwise.
  return (
    <Box
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
      style={{ padding: 10, gap: 10 }}
    >
      {hotTag && <HotCategoryBadges hotTag={hotTag} category={selected.category} />}
      <Pressable role="button" onPress={() => onOpen(selected)}>
        <Head market={selected} title={groupTitle || selected.title} />
      </Pressable>
      <ChipRow fill={fill}>
        {markets.map((market, at) => (
          <GroupedMarketChip
            key={market.id}
            {...{ market, compact, fill }}
            label={chips[at]!}
            selected={market.id === selected.id}
            onPress={() => choose(market)}
          />
        ))}
      </ChipRow>
      {groupTitle && (
        <Text variant={compact ? 'labelStrong' : 'body'} color="textPrimary">
          {selected.title}
        </Text>
      )}
      <Box pointerEvents={hasJustChanged ? 'none' : 'auto'} style={{ gap: 10 }}>
        <GroupedMarketTradeStrip market={selected} onTrade={onTrade} />
      </Box>
      <Footer market={selected} />
      <MarketActivitySection key={selected.id} market={selected} />
    </Box>
  );
});

/**
 * The title comes separately because a group's title may take the place of the market's. Chance
 * and live mark follow the live entity; icon and teams are built from the market as passed in.
 */
function Head({ market, title }: { market: CardMarket; title: string }) {
  const { t } = useTranslation();
  const iconFor = useCategoryIconUrl();
  const { yes, status } = useMarketEntity(market);
  const { iconName, iconColor, imageUrl, matchupTeams } = buildMarketCard(market, t);
  return (
    <Box flexDirection="row" alignItems="center" style={{ gap: 10 }}>
      <ExploreIconSquare
        iconName={iconName}
        color={iconColor}
        imageUrl={imageUrl ?? iconFor(market.category)}
        matchupTeams={matchupTeams}
        live={status === 'live'}
      />
      <Text variant="cardTitle" flex={1} {...LETTER_ROOM} numberOfLines={2}>
        {title}
      </Text>
      <ProbGauge pct={yes} />
    </Box>
  );
}

/**
 * Used for both kinds of row. In the scrolling one it has to go on the content container, since
 * the ScrollView's own style doesn't lay out its children.
 */
const ROW = { flexDirection: 'row', gap: 8 } as const;

/**
 * The flexGrow of 0 stops the ScrollView from taking up spare height, which its default style
 * would do.
 */
const ChipRow = ({ fill, children }: { fill: boolean; children: ReactNode }) =>
  fill ? (
    <Box role="tablist" style={ROW}>
      {children}
    </Box>
  ) : (
    <ScrollView
      role="tablist"
      horizontal
      showsHorizontalScrollIndicator={false}
      style={{ flexGrow: 0 }}
      contentContainerStyle={ROW}
    >
      {children}
    </ScrollView>
  );

function GroupedMarketTradeStrip({ market, onTrade }: { market: CardMarket; onTrade: Props['onTrade'] }) {
  const { t } = useTranslation();
  const live = useMarketEntity(market);
  const labels = sideLabels(live, t);
  // Locks both sides at once. The pill is decided by a check of its own, so a market can be locked
  // without being shown as suspended.
  const disabled = isMarketTradingInactive(live);
  return (
    <>
      {isMarketSuspended(live) && (
        <StatusPill kind="suspended" compact>
          {t('common.suspended')}
        </StatusPill>
      )}
      <Box flexDirection="row" style={{ gap: 6 }}>
        <MatchSideButton
          side="yes"
          size="md"
          {...labels.yes}
          price={live.yesPrice}
          disabled={disabled}
          onPress={() => onTrade(live, 'yes')}
        />
        <MatchSideButton
          side="no"
          size="md"
          {...labels.no}
          price={live.noPrice}
          disabled={disabled}
          onPress={() => onTrade(live, 'no')}
        />
      </Box>
    </>
  );
}

function Footer({ market }: { market: CardMarket }) {
  const { t } = useTranslation();
  const live = useMarketEntity(market);
  // Without a sign-in the footer gets no save handler at all, and so no toggle is sent.
  const signedIn = useAuthFetchEnabled();
  // Also handed to toggle, which thereby learns the state it starts from.
  const saved = useIsBookmarked(market.id);
  const { toggle } = useToggleBookmark();
  return (
    <ExploreCardFooter
      live={live.status === 'live'}
      parts={buildMarketCard(live, t).footerParts}
      investedMarketNo={market.id}
      saved={saved}
      onToggleSave={signedIn ? () => toggle(market.id, saved) : undefined}
    />
  );
}
