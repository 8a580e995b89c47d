/*
 * Draws one match as a card, with the competition and status on top, both players with their sets,
 * a button for each and a footer. A single state, worked out from the match, the event status, the
 * winner market and the clock, drives the status label, the live colouring, the start column and
 * the footer, so these parts agree. The trade buttons lie outside the pressable area, so a trade
 * doesn't open the event as well.
 */
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { eventHotTag } from '@/market/categoryList';
import { formatInrVolume, formatMarketVolumeLabel } from '@/market/money';
import type { DisplayMarket, EventRow, TradeSide } from '@/market/types';
import { useRs } from '@/theme/theme';
import { ExploreCardFooter } from '@/ui/cards/ExploreCardFooter';
import { formatTradeCount, withoutGaps } from '@/ui/cards/feedCard';
import { HotCategoryBadges } from '@/ui/cards/HotCategoryBadges';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatKickoff } from '../matches/kickoff';
import { TennisMatchStatus } from '../matches/MatchStatus';
import {
  tennisCompetitionLine,
  type TennisMatch,
  type TennisPlayer,
  type TennisScore,
} from '../matches/tennisMatch';
import { tennisMatchState } from '../matches/tennisState';
import { useTennisNow } from '../matches/matchClocks';
import { isTennisWinnerTradable } from './tennisMarket';
import { TennisOutcomeButtons } from './TennisOutcomeButtons';
import { TennisPlayerAvatar } from './TennisPlayerAvatar';
import { TennisSetColumns, type TennisSide } from './TennisSetColumns';

interface Props {
  event: EventRow;
  match: TennisMatch;
  /** On the winner, worded with the players. */
  winnerMarket: DisplayMarket | null;
  /** Hidden cards pass false and don't follow live prices. */
  liveEnabled?: boolean;
  onPress: () => void;
  onTrade?: (market: DisplayMarket, side: TradeSide) => void;
}

/** A match with its score, or its start, and a button for each player. */
export const TennisMatchCard = memo(function TennisMatchCardInner({
  event,
  match,
  winnerMarket,
  liveEnabled = true,
  onPress,
  onTrade,
}: Props) {
  const { t } = useTranslation();
  const { player1, player2, score, startsAt } = match;
  // The same value goes to the state and to the start column, so both judge the start from one
  // moment.
  const now = useTennisNow(startsAt);
  const winnerTradable = isTennisWinnerTradable(winnerMarket);
  // With a start at 13:40 and now at 14:40, remaining is -3,600,000, above the limit of
  // -21,600,000, so time doesn't end the match. Completion live then gives inPlay, unless the
  // winner market is no longer tradable, which gives over. Without a winner market only the match,
  // the event and the clock count.
  const state = tennisMatchState({ match, eventStatus: event.status, winnerTradable, now });
  // False before the match as well as after it; code that must tell these two apart needs
  // state.kind.
  const live = state.kind === 'inPlay';
  const hotTag = eventHotTag(event);
  return (
    <Box
      padding="space3"
      gap="space3"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
    >
      <Pressable role="button" onPress={onPress}>
        <Box style={{ gap: 12 }}>
          <Box aria-hidden style={{ gap: 12 }}>
            {hotTag && <HotCategoryBadges hotTag={hotTag} />}
            <Box flexDirection="row" alignItems="center" gap="space2">
              <Text
                testID="tennis-competition"
                variant="meta"
                color="textSecondary"
                flex={1}
                {...LETTER_ROOM}
                numberOfLines={1}
              >
                {tennisCompetitionLine(match)}
              </Text>
              <TennisMatchStatus state={state} />
            </Box>
          </Box>
          <Box flexDirection="row" alignItems="center" gap="space3">
            {/* Screen readers take the card's name from here. */}
            <Box
              role="img"
              aria-label={`${player1.name} ${t('tennis.vs')} ${player2.name}`}
              flex={1}
              minWidth={0}
              style={{ gap: 10 }}
            >
              <PlayerRow player={player1} side="player1" {...{ score, live }} testID="tennis-player1" />
              <PlayerRow player={player2} side="player2" {...{ score, live }} testID="tennis-player2" />
            </Box>
            {state.kind === 'upcoming' && <StartColumn {...{ startsAt, now }} />}
          </Box>
        </Box>
      </Pressable>
      {winnerMarket && onTrade && (
        <TennisOutcomeButtons market={winnerMarket} {...{ match, liveEnabled, onTrade }} />
      )}
      <Footer {...{ event, match, live }} />
    </Box>
  );
});

/**
 * The side tells the set columns which half of the shared score belongs to this row; it must fit
 * the player passed along.
 */
interface PlayerRowProps {
  player: TennisPlayer;
  side: TennisSide;
  score: TennisScore | null;
  live: boolean;
  testID: string;
}

/**
 * Without a score no columns are drawn and the name takes the width. The testID is a prefix:
 * tennis-player1 yields tennis-player1-name, and the avatar and sets build theirs on it too.
 */
export const PlayerRow = ({ player, side, score, live, testID }: PlayerRowProps) => (
  <Box flexDirection="row" alignItems="center" style={{ gap: 10 }}>
    <TennisPlayerAvatar player={player} size={32} testID={`${testID}-avatar`} />
    <Text testID={`${testID}-name`} variant="cardTitle" flex={1} {...LETTER_ROOM} numberOfLines={1}>
      {player.name}
    </Text>
    {score && <TennisSetColumns {...{ score, side, live }} testID={`${testID}-sets`} />}
  </Box>
);

function StartColumn({ startsAt, now }: { startsAt: string | null; now: number }) {
  const { t } = useTranslation();
  const rs = useRs();
  const start = formatKickoff(startsAt, now);
  // Without a start to show, the whole column goes, including its dividing line.
  if (!start) return null;
  // A day of kind date brings its own label. Any other kind doubles as a translation key under
  // football, so a new kind needs a text there in each language.
  return (
    <Box
      aria-hidden
      alignItems="center"
      justifyContent="center"
      alignSelf="stretch"
      flexShrink={0}
      borderLeftWidth={1}
      borderColor="borderDefault"
      paddingLeft="space3"
      style={{ minWidth: rs(76), maxWidth: rs(104), gap: rs(2) }} // some languages write the time longer
    >
      <Text
        testID="tennis-start-day"
        variant="meta"
        color="textSecondary"
        textAlign="center"
        {...LETTER_ROOM}
        numberOfLines={2}
      >
        {start.day.kind === 'date' ? start.day.label : t(`football.${start.day.kind}`)}
      </Text>
      <Text testID="tennis-start-time" variant="cardTitle" fontVariant={['tabular-nums']} numberOfLines={1}>
        {start.time}
      </Text>
    </Box>
  );
}

/** How it is played, then what was traded on it. */
function Footer({ event, match, live }: Pick<Props, 'event' | 'match'> & { live: boolean }) {
  const { t } = useTranslation();
  const { format, bestOf } = match;
  // A missing count is treated as 0, and a count of 0 leaves its part out below.
  const { eventNo, marketCount = 0, tradeCount = 0 } = event;
  // The amount is used only when the volume is null or undefined; a volume of zero is kept. A
  // volume of 15234.50 reads ₹15.2K Vol.
  const volume = formatMarketVolumeLabel(formatInrVolume(event.tradeVolume ?? event.tradeAmount));
  // A part that doesn't apply is passed as false, and the order here is the order on the card.
  // Singles is the usual form and goes unmentioned; a doubles match over five sets starts with its
  // format, then best of 5.
  const parts = useMemo(
    () =>
      withoutGaps([
        format !== 'singles' && t(`tennis.${format}`),
        bestOf !== null && t('tennis.bestOf', { count: bestOf }),
        marketCount > 0 && t('football.marketsCount', { count: marketCount }),
        volume,
        tradeCount > 0 && formatTradeCount(tradeCount, t),
      ]),
    [format, bestOf, marketCount, volume, tradeCount, t],
  );
  return <ExploreCardFooter live={live} parts={parts} investedEventNo={eventNo} />;
}
