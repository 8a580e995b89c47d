/*
 * Draws the two teams of a football match around its centre, and celebrates a goal in three ways
 * from one source. The match gives the state and the score, and its live part gives the goal
 * moment. That moment goes to the centre, puts a ball on the crest of the side that scored, and is
 * read out together with the score. Its playId tells one goal from the next, for the ball as well
 * as for the announcement.
 */
import { memo, useEffect, useMemo, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { AccessibilityInfo } from 'react-native';

import { GoalBall } from '@/features/sports/football/GoalBall';
import { type GoalMoment, useGoalMoment } from '@/features/sports/football/useGoalMoment';
import { FootballCrest } from '@/features/sports/kit/FootballCrest';
import type { FootballMatch, FootballSide, FootballTeam } from '@/features/sports/matches/footballMatch';
import { footballMatchState, type Goals } from '@/features/sports/matches/footballState';
import { useIsAppActive } from '@/features/sports/matches/matchClocks';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { footballHero } from '@/theme/mediaColors';
import { useRs } from '@/theme/theme';
import { withoutGaps } from '@/ui/cards/feedCard';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { FootballHeroFrame } from './FootballHeroFrame';
import { FootballMatchCentre } from './FootballMatchCentre';

interface Props {
  /** With the latest of its live channel. */
  match: FootballMatch;
  onBack: () => void;
}

/** The top of a match's screen: who plays, how it stands, and a goal as it falls. */
export const FootballEventHero = memo(function FootballEventHero({ match, onBack }: Props) {
  const { home, away, league, live, matchId, kickoffAt } = match;
  const state = useMemo(() => footballMatchState(match), [match]);
  // An array calls both hooks in every render. With && between them the second would be skipped
  // while the first is false, and React needs the same hooks in the same order each time.
  const active = [useOptionalIsFocused(), useIsAppActive()].every(Boolean);
  const moment = useGoalMoment(live, matchId, { active, haptics: true });
  // In any other state there is no score, and so no announcement either.
  const score = state.kind === 'live' || state.kind === 'finished' ? state.score : null;
  useGoalAnnouncement(match, moment, score);
  // Null for the side that didn't score, which leaves its crest without a ball.
  const playOf = (side: FootballSide) => (moment?.[side] ? moment.playId : null);
  // A missing name or country drops out together with its dot; without a league the line is empty
  // and isn't drawn.
  const competition = withoutGaps([league?.name, league?.country]).join(' · ');
  return (
    <FootballHeroFrame
      onBack={onBack}
      top={
        <>
          {league && <FootballCrest uri={league.imageUrl} name={league.name} size={18} fallback="none" />}
          {competition !== '' && (
            <Text variant="captionStrong" color="textSecondary" flex={1} {...LETTER_ROOM} numberOfLines={1}>
              {competition}
            </Text>
          )}
        </>
      }
    >
      <Box flexDirection="row" alignItems="flex-start" justifyContent="space-between">
        <TeamColumn team={home} side="home" goal={playOf('home')} />
        <FootballMatchCentre {...{ state, kickoffAt, moment }} />
        <TeamColumn team={away} side="away" goal={playOf('away')} />
      </Box>
    </FootballHeroFrame>
  );
});

/** Tells screen readers of each goal once. */
function useGoalAnnouncement({ home, away }: FootballMatch, moment: GoalMoment | null, score: Goals | null) {
  const { t } = useTranslation();
  const announced = useRef<number | null>(null);
  // One moment may hold goals of both sides, and then both names are read.
  const scorers = withoutGaps([moment?.home && home.name, moment?.away && away.name]);
  const text = score
    ? t('football.goal.announce', {
        team: scorers.join(', '),
        home: home.name,
        homeScore: score.home,
        away: away.name,
        awayScore: score.away,
      })
    : null;
  // The text changes with the score or the language while the moment stays the same, so the effect
  // may run again; the remembered playId keeps it from speaking twice. A moment without a score
  // isn't marked, so it is still announced if the score follows.
  useEffect(() => {
    if (!moment || text === null || announced.current === moment.playId) return;
    announced.current = moment.playId;
    AccessibilityInfo.announceForAccessibility(text);
  }, [moment, text]);
}

/** It would be broken in the middle. */
const hasLongWord = (name: string) => name.split(' ').some(({ length }) => length > 11);

interface TeamProps {
  team: FootballTeam;
  side: FootballSide;
  /** Names the goal that this side has just scored. */
  goal: number | null;
}

/**
 * The goal's number is the key of the ball, so a second goal mounts a new ball even while the
 * first is still there. The ball hangs over the outer corner of the crest, left for home and right
 * for away. The negative margins give the name 120 units in a column of 104, and a word of twelve
 * or more characters changes its text style.
 */
function TeamColumn({ team, side, goal }: TeamProps) {
  const rs = useRs();
  return (
    <Box testID={`football-hero-${side}`} width={rs(104)} alignItems="center" style={{ gap: rs(8) }}>
      <Box
        alignItems="center"
        justifyContent="center"
        style={{
          width: rs(72),
          height: rs(72),
          borderRadius: rs(16),
          backgroundColor: footballHero.crestTile,
        }}
      >
        <FootballCrest uri={team.imageUrl} name={team.name} size={56} />
        {goal !== null && (
          <GoalBall
            key={goal}
            size={34}
            testID={`football-hero-${side}-ball`}
            style={{ position: 'absolute', top: -rs(14), [side === 'home' ? 'left' : 'right']: -rs(10) }}
          />
        )}
      </Box>
      <Box style={{ marginHorizontal: -rs(8) }}>
        <Text
          variant={hasLongWord(team.name) ? 'captionStrong' : 'cardTitle'}
          textAlign="center"
          {...LETTER_ROOM}
          numberOfLines={2}
        >
          {team.name}
        </Text>
      </Box>
    </Box>
  );
}
