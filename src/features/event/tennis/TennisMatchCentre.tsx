/*
 * Fills the middle between two players with up to three things: the state of the match, the games
 * of each set and a line on the kind of match. The state picks one of the start time, the live
 * sign or the closing word, while the sets appear whenever there is a score, whatever the state.
 * One clock reading serves both the state and the start time, so the two can't disagree within a
 * render.
 */
import { useTranslation } from 'react-i18next';

import { formatKickoff } from '@/features/sports/matches/kickoff';
import type { TennisMatch } from '@/features/sports/matches/tennisMatch';
import { tennisMatchState } from '@/features/sports/matches/tennisState';
import { useTennisNow } from '@/features/sports/matches/matchClocks';
import { isVoidedMarketStatus } from '@/market/marketStatus';
import { useRs } from '@/theme/theme';
import { LiveIndicator } from '@/ui/cards/LiveIndicator';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props {
  match: TennisMatch;
  eventStatus: string;
  /** False once the market on the winner is settled, closed or voided; null without one. */
  winnerTradable: boolean | null;
}

/** Between the players: when they begin or how it stands, and what kind of match it is. */
export function TennisMatchCentre({ match, eventStatus, winnerTradable }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const now = useTennisNow(match.startsAt);
  const { kind } = tennisMatchState({ match, eventStatus, winnerTradable, now });
  const { score, gender, format, bestOf } = match;
  // Parts that don't apply come out as false or another value that isn't a string, and the filter
  // drops them. A mixed match over three sets skips the gender and keeps "mixed" and "best of 3";
  // a singles match skips the format. With nothing left the line isn't drawn.
  const details = [
    format !== 'mixed' && gender && t(`tennis.${gender}`),
    format !== 'singles' && t(`tennis.${format}`),
    bestOf !== null && t('tennis.bestOf', { count: bestOf }),
  ]
    .filter((detail) => typeof detail === 'string')
    .map((detail) => detail.replaceAll(' ', '\u00A0')); // a line ends between two of them
  return (
    <Box
      flex={1}
      minWidth={rs(96)}
      alignItems="center"
      gap="space2"
      paddingHorizontal="space1"
      style={{ paddingTop: rs(6) }}
    >
      {kind === 'upcoming' && <Start startsAt={match.startsAt} now={now} />}
      {kind === 'inPlay' && <LiveIndicator />}
      {kind === 'over' && (
        <Text variant="labelStrong" textAlign="center" {...LETTER_ROOM}>
          {t(isVoidedMarketStatus(eventStatus) ? 'common.cancelled' : 'tennis.ended')}
        </Text>
      )}
      {score && (
        <Box flexDirection="row" flexWrap="wrap" justifyContent="center" style={{ columnGap: rs(8) }}>
          {score.sets.map(({ set, player1, player2 }) => (
            <Text key={set} variant="labelStrong" fontVariant={['tabular-nums']} numberOfLines={1}>
              {`${player1}–${player2}`}
            </Text>
          ))}
        </Box>
      )}
      {details.length > 0 && (
        <Text variant="caption" textAlign="center">
          {details.join(' · ')}
        </Text>
      )}
    </Box>
  );
}

/** A time with "pm" behind it is too long for the largest letters. */
const SHORT_TIME = '18:30'.length;

/**
 * Shows the day above the time. A day of the kind "date" brings its own label, the other kinds are
 * translated. "18:30" has five characters and gets the largest letters, "6:30 pm" has seven and
 * gets the smaller ones.
 */
function Start({ startsAt, now }: { startsAt: string | null; now: number }) {
  const { t } = useTranslation();
  // Without a start to format nothing is drawn, even though the match counts as upcoming.
  const start = formatKickoff(startsAt, now);
  if (!start) return null;
  const { day, time } = start;
  return (
    <Box alignItems="center">
      <Text variant="labelStrong" textAlign="center" {...LETTER_ROOM}>
        {day.kind === 'date' ? day.label : t(`football.${day.kind}`)}
      </Text>
      <Text
        variant={time.length > SHORT_TIME ? 'h1' : 'display'}
        fontVariant={['tabular-nums']}
        numberOfLines={1}
      >
        {time}
      </Text>
    </Box>
  );
}
