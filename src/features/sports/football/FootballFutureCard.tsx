/*
 * Draws a competition's winner market as a card: a dark header, a row for each team that has a
 * market, a link to the rest and a footer. The event's list markets are turned into display
 * markets once for each future and event, and the header's closing time, the bars' common measure
 * and the link all derive from that one list. Pressing the header or the link calls onPress, while
 * the rows get both onPress and onTrade.
 */
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { eventListMarketToMarket } from '@/features/feed/eventMarkets';
import type { DisplayMarket, EventRow, TradeSide } from '@/market/types';
import { footballHero } from '@/theme/mediaColors';
import { useRs } from '@/theme/theme';
import { CountdownText } from '@/ui/badges/CountdownText';
import { ExploreCardFooter } from '@/ui/cards/ExploreCardFooter';
import { formatTradeCount, withoutGaps } from '@/ui/cards/feedCard';
import { InTheDark } from '@/ui/InTheDark';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import type { FootballFuture } from '../matches/footballFuture';
import { ContenderRow } from './ContenderRow';
import { eventVolumeLabel } from './eventVolumeLabel';

interface Props {
  event: EventRow;
  future: FootballFuture;
  /** Hidden pages pass false and don't follow live prices. */
  liveEnabled?: boolean;
  onPress: () => void;
  onTrade?: (market: DisplayMarket, side: TradeSide) => void;
}

/** Who wins a competition: its favourites, each with a price. */
export const FootballFutureCard = memo(function FootballFutureCard({
  event,
  future,
  liveEnabled = true,
  onPress,
  onTrade,
}: Props) {
  const { t } = useTranslation();
  // A team without a market yields an empty array, which flatMap removes, so each remaining entry
  // surely has a market. The order of future.teams is kept. The memo spares the conversion when
  // the card draws again with the same data.
  const contenders = useMemo(
    () =>
      future.teams.flatMap((team) =>
        team.market ? [{ team, market: eventListMarketToMarket(team.market, event) }] : [],
      ),
    [future, event],
  );
  // The highest yes value, against which each row measures its bar: with 40 and 20 it is 40, so
  // the second bar is half as long. The 1 keeps it above zero when all values are 0, and stands in
  // for the -Infinity that Math.max gives for no contenders. It comes from the listed prices, so a
  // live price does not move it.
  const leaderShare = Math.max(1, ...contenders.map(({ market }) => market.yes));
  const { tradeCount = 0 } = event;
  // A count of 0 gives false instead of a label, and the volume may be missing as well; if nothing
  // is left, the footer says that there are no trades yet.
  const traded = withoutGaps([eventVolumeLabel(event), tradeCount > 0 && formatTradeCount(tradeCount, t)]);
  // The header has a Pressable of its own, so that the rows' buttons are not nested in another
  // button. The link compares all teams with the rows drawn: 20 teams with 3 priced ones show it,
  // and it names 20, not the 17 that remain. Closing time is read from the first contender and is
  // undefined when there is none.
  return (
    <Box
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
      overflow="hidden"
    >
      <Pressable role="button" onPress={onPress}>
        <InTheDark>
          <Header
            name={event.title}
            title={future.competition ?? event.title}
            future={future}
            closesAt={contenders[0]?.market.closesAtIso}
          />
        </InTheDark>
      </Pressable>
      <Box style={{ padding: 10, gap: 10 }}>
        {contenders.map(({ team, market }) => (
          <ContenderRow
            key={team.marketNo}
            {...{ team, market, leaderShare, liveEnabled, onPress, onTrade }}
          />
        ))}
        {future.teamCount > contenders.length && (
          <Pressable role="link" hitSlop={6} onPress={onPress}>
            <Text variant="labelStrong" color="secondary600" textAlign="center" {...LETTER_ROOM}>
              {t('football.futureSeeAll', { count: future.teamCount })}
            </Text>
          </Pressable>
        )}
        <ExploreCardFooter
          parts={traded.length > 0 ? traded : [t('trading.noTradesYet')]}
          investedEventNo={event.eventNo}
        />
      </Box>
    </Box>
  );
});

interface HeaderProps {
  /** For readers. */
  name: string;
  /**
   * The competition if it is known, else the event's title, which is then the same as name.
   */
  title: string;
  future: FootballFuture;
  /**
   * Null or undefined leaves out the countdown, and its separating dot with it.
   */
  closesAt: string | null | undefined;
}

function Header({ name, title, future: { kind, teamCount }, closesAt }: HeaderProps) {
  const { t } = useTranslation();
  const rs = useRs();
  // With the image role and one label, a screen reader speaks the event's title instead of going
  // through the trophy, pill and countdown piece by piece.
  return (
    <Box role="img" aria-label={name} flexDirection="row" alignItems="center" gap="space3" style={HEADER}>
      <Box
        alignItems="center"
        justifyContent="center"
        flexShrink={0}
        style={{
          width: rs(44),
          height: rs(44),
          borderRadius: rs(12),
          backgroundColor: footballHero.crestTile,
        }}
      >
        <Icon name="trophy" size={rs(24)} stroke={2} color="warning500" />
      </Box>
      <Box flex={1} minWidth={0} style={{ gap: 2 }}>
        <Box flexDirection="row" alignItems="center" gap="space2">
          <Text variant="sectionOverline" color="textSecondary" {...LETTER_ROOM} numberOfLines={1}>
            {t('football.futures')}
          </Text>
          {kind && (
            <Box borderRadius="full" paddingHorizontal="space2" flexShrink={1} style={PILL}>
              <Text variant="metaStrong" {...LETTER_ROOM} numberOfLines={1}>
                {kind}
              </Text>
            </Box>
          )}
        </Box>
        <Text variant="h3" {...LETTER_ROOM} numberOfLines={2}>
          {title}
        </Text>
        <Text variant="caption" {...LETTER_ROOM} numberOfLines={1}>
          {t('football.teamsCount', { count: teamCount })}
          {closesAt && (
            <CountdownText
              targetIso={closesAt}
              prefix={` · ${t('football.futureCloses')} `}
              spacedUnits
              variant="caption"
            />
          )}
        </Text>
      </Box>
    </Box>
  );
}

/**
 * Neither style depends on rs, so both can stand outside the component and stay the same objects
 * from one draw to the next.
 */
const HEADER = { padding: 14, backgroundColor: footballHero.bg };
const PILL = { paddingVertical: 2, backgroundColor: footballHero.card };
