/*
 * Draws one match as a card that follows live news. The match given by the list is replaced by its
 * live version where there is one; footballMatchState then reduces it to a state whose kind
 * decides about score, winner, kick-off column and the footer's live mark. A goal moment, followed
 * only while the card is really being watched, is handed down to the row of the side that scored.
 * Prices stand below the pressable part, as buttons of their own.
 */
import type { TFunction } from 'i18next';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { eventHotTag } from '@/market/categoryList';
import type { DisplayMarket, EventRow } from '@/market/types';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useRs } from '@/theme/theme';
import { ExploreCardFooter } from '@/ui/cards/ExploreCardFooter';
import { formatTradeCount, withoutGaps } from '@/ui/cards/feedCard';
import { HotCategoryBadges } from '@/ui/cards/HotCategoryBadges';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { FootballCrest } from '../kit/FootballCrest';
import type { FootballLeague, FootballMatch, FootballSide } from '../matches/footballMatch';
import { finishedWinner, footballMatchState, type FootballMatchState } from '../matches/footballState';
import { formatKickoff, kickoffDayLabel } from '../matches/kickoff';
import { FootballMatchStatus } from '../matches/MatchStatus';
import { useIsAppActive, useKickoffClock } from '../matches/matchClocks';
import { eventVolumeLabel } from './eventVolumeLabel';
import { useLiveFootballMatch } from './footballChannel';
import { FootballOutcomeButtons } from './FootballOutcomeButtons';
import { FootballTeamRow } from './FootballTeamRow';
import { type GoalMoment, useGoalMoment } from './useGoalMoment';

interface Props {
  event: EventRow;
  match: FootballMatch;
  /** Hidden pages pass false and follow neither the match nor its prices. */
  liveEnabled?: boolean;
  onPress: () => void;
  /**
   * Without it the card shows no outcome buttons.
   */
  onTrade?: (market: DisplayMarket) => void;
}

/** One match: how it stands or when it begins, and a price for each way it may end. */
export const FootballMatchCard = memo(function FootballMatchCard({
  event,
  match: given,
  liveEnabled = true,
  onPress,
  onTrade,
}: Props) {
  const { t } = useTranslation();
  // Everything below reads this merged match, so that score, status and goal change together. The
  // listed match serves as long as the hook has nothing newer to give.
  const match = useLiveFootballMatch(given, liveEnabled) ?? given;
  // The hooks stand in an array because each must run on every draw: joined by &&, a false first
  // value would skip the second hook and break React's order of hooks.
  const watched = [useIsAppActive(), useOptionalIsFocused(), liveEnabled].every(Boolean);
  const goal = useGoalMoment(match.live, match.matchId, { active: watched, haptics: false });
  const state = footballMatchState(match);
  const hotTag = eventHotTag(event);
  // The outcome buttons stay outside the Pressable, so that pressing a price does not also open
  // the match. An empty matchResult leaves out the whole row.
  return (
    <Box
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
      style={{ padding: 10, gap: 10 }}
    >
      <Pressable role="button" onPress={onPress}>
        <Box role="img" aria-label={`${match.home.name} vs ${match.away.name}`} style={{ gap: 8 }}>
          {hotTag && <HotCategoryBadges hotTag={hotTag} />}
          <LeagueLine league={match.league} state={state} />
          <Box flexDirection="row" alignItems="center" gap="space3">
            <Teams {...{ match, state, goal }} />
            {state.kind === 'upcoming' && <KickoffColumn kickoffAt={match.kickoffAt} />}
          </Box>
        </Box>
      </Pressable>
      {onTrade && match.matchResult.length > 0 && (
        <FootballOutcomeButtons {...{ event, match, liveEnabled, onTrade }} />
      )}
      <ExploreCardFooter
        parts={footerParts(event, t)}
        live={state.kind === 'live'}
        investedEventNo={event.eventNo}
      />
    </Box>
  );
});

const footerParts = (event: EventRow, t: TFunction) => {
  const { marketCount = 0, tradeCount = 0 } = event;
  // Counts of 0 give false and are dropped, so the footer may hold fewer than three parts. With 7
  // markets, an amount of 15234.50 and 1 trade it shows all of them, in this order.
  return withoutGaps([
    marketCount > 0 && t('football.marketsCount', { count: marketCount }),
    eventVolumeLabel(event),
    tradeCount > 0 && formatTradeCount(tradeCount, t),
  ]);
};

function LeagueLine({ league, state }: { league: FootballLeague | null; state: FootballMatchState }) {
  // The text is drawn even when league is null and the text is empty: its flex fills the line and
  // keeps the status at the right edge.
  return (
    <Box flexDirection="row" alignItems="center" gap="space2">
      {league && <FootballCrest uri={league.imageUrl} name={league.name} size={16} fallback="none" />}
      <Text variant="caption" color="textSecondary" flex={1} {...LETTER_ROOM} numberOfLines={1}>
        {withoutGaps([league?.name, league?.country]).join(' · ')}
      </Text>
      <FootballMatchStatus state={state} />
    </Box>
  );
}

interface TeamsProps {
  match: FootballMatch;
  state: FootballMatchState;
  /**
   * Null except in the short time after a goal.
   */
  goal: GoalMoment | null;
}

function Teams({ match, state, goal }: TeamsProps) {
  // Null hides the score column in both rows. That is so for each kind other than live and
  // finished, and also for a live match whose state carries no score.
  const score = state.kind === 'live' || state.kind === 'finished' ? state.score : null;
  const penalties = state.kind === 'finished' ? state.penalties : null;
  // Null both before the end and when a finished match has no winner; either way both rows get the
  // normal tone.
  const winner = state.kind === 'finished' ? finishedWinner(state) : null;
  // Both rows come from the same match, score and goal, read by side. If the away side scores,
  // only goal.away is set, so the home row gets null and stays still.
  const row = (side: FootballSide) => (
    <FootballTeamRow
      team={match[side]}
      score={score?.[side] ?? null}
      penalties={penalties?.[side] ?? null}
      tone={winner === null ? 'normal' : winner === side ? 'winner' : 'loser'}
      showScore={score !== null}
      goal={goal?.[side] ? goal.playId : null}
      testID={`football-${side}`}
    />
  );
  return (
    <Box flex={1} minWidth={0} gap="space1">
      {row('home')}
      {row('away')}
    </Box>
  );
}

/**
 * Being a component of its own, it runs its kick-off clock only while mounted, which the card does
 * for upcoming matches alone.
 */
function KickoffColumn({ kickoffAt }: { kickoffAt: string | null }) {
  const { t } = useTranslation();
  const rs = useRs();
  const clock = useKickoffClock(kickoffAt, true);
  // The same clock reading feeds the time and the day label, so the two cannot disagree around
  // midnight. No label, as may happen without a kick-off time, means no column and no dividing
  // line.
  const label = formatKickoff(kickoffAt, clock.now);
  if (!label) return null;
  return (
    <Box
      alignItems="center"
      justifyContent="center"
      alignSelf="stretch"
      flexShrink={0}
      borderLeftWidth={1}
      borderColor="borderDefault"
      paddingLeft="space2"
      style={{ minWidth: rs(76), maxWidth: rs(104), gap: rs(2) }} // "08:00 PM" is wider than "21:30"
    >
      <Text
        variant="caption"
        color="textSecondary"
        textAlign="center"
        fontVariant={['tabular-nums']}
        {...LETTER_ROOM}
        numberOfLines={2}
      >
        {kickoffDayLabel(label, clock, t)}
      </Text>
      <Text variant="cardTitle" fontVariant={['tabular-nums']} numberOfLines={1}>
        {label.time}
      </Text>
    </Box>
  );
}
