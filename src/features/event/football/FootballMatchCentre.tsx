/*
 * Fills the space between the two teams according to the kind of match state: kick-off day and
 * time before the start, the score once there is one, and the status line in every case. A goal
 * moment passes down to the score, where it marks the side it belongs to.
 */
import { useTranslation } from 'react-i18next';

import { PulseOnGoal } from '@/features/sports/football/GoalBall';
import type { GoalMoment } from '@/features/sports/football/useGoalMoment';
import type { FootballSide } from '@/features/sports/matches/footballMatch';
import type { FootballMatchState, Goals } from '@/features/sports/matches/footballState';
import { formatKickoff, kickoffDayLabel } from '@/features/sports/matches/kickoff';
import { FootballMatchStatus } from '@/features/sports/matches/MatchStatus';
import { useKickoffClock } from '@/features/sports/matches/matchClocks';
import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props {
  state: FootballMatchState;
  kickoffAt: string | null;
  /**
   * Names the sides to highlight and carries the playId for the pulse; null leaves both figures
   * plain.
   */
  moment: GoalMoment | null;
}

/** Between the two teams: when the match begins, or how it stands. */
export function FootballMatchCentre({ state, kickoffAt, moment }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // Read from a finished state only, so the penalties line cannot show during play.
  const penalties = state.kind === 'finished' ? state.penalties : null;
  // A live match without a score shows two dashes, while a finished one without a score shows no
  // figures, just the status and any penalties. The minimum size keeps the space from collapsing
  // when little is drawn.
  return (
    <Box
      alignItems="center"
      flexShrink={1}
      style={{ minWidth: rs(96), minHeight: rs(72), justifyContent: 'center', gap: rs(4) }}
    >
      {state.kind === 'upcoming' && <Kickoff kickoffAt={kickoffAt} />}
      {(state.kind === 'live' || state.kind === 'finished') && state.score && (
        <Score score={state.score} moment={moment} />
      )}
      {state.kind === 'live' && !state.score && (
        <Text variant="heroValue" color="textSecondary">
          – –
        </Text>
      )}
      <FootballMatchStatus state={state} />
      {penalties && (
        <Text variant="caption" fontVariant={['tabular-nums']} {...LETTER_ROOM} numberOfLines={1}>
          {t('football.penaltiesScore', { ...penalties })}
        </Text>
      )}
    </Box>
  );
}

/**
 * A component of its own, so that the clock hook runs just while the match is upcoming.
 */
function Kickoff({ kickoffAt }: Pick<Props, 'kickoffAt'>) {
  const { t } = useTranslation();
  const clock = useKickoffClock(kickoffAt, true);
  // The label is made against the clock's now, and the day text below gets the same clock, so both
  // use one moment. Without a label nothing is drawn.
  const label = formatKickoff(kickoffAt, clock.now);
  return (
    label && (
      <>
        <Text
          variant="captionStrong"
          color="textSecondary"
          textAlign="center"
          {...LETTER_ROOM}
          numberOfLines={2}
        >
          {kickoffDayLabel(label, clock, t)}
        </Text>
        <Text variant="scoreValue" fontVariant={['tabular-nums']} numberOfLines={1}>
          {label.time}
        </Text>
      </>
    )
  );
}

function Score({ score, moment }: { score: Goals; moment: GoalMoment | null }) {
  // With a moment for home only, the home figure gets the playId and the warning colour, while
  // away gets a null playId and the plain colour.
  const figure = (side: FootballSide) => (
    <PulseOnGoal playId={moment?.[side] ? moment.playId : null}>
      <Text
        testID={`football-hero-${side}-score`}
        variant="heroValue"
        color={moment?.[side] ? 'warning500' : 'textPrimary'}
        fontVariant={['tabular-nums']}
      >
        {score[side]}
      </Text>
    </PulseOnGoal>
  );
  // Grouped as one image with a label such as "2 – 1", so a screen reader gives the score in one
  // piece rather than three.
  return (
    <Box accessible role="img" aria-label={`${score.home} – ${score.away}`} flexDirection="row">
      {figure('home')}
      <Text variant="heroValue">{' – '}</Text>
      {figure('away')}
    </Box>
  );
}
