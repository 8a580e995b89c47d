/*
 * Draws one team's line in a match: crest, name and, if wanted, the score with shoot-out goals
 * before it. The goal number drives the whole celebration: while it is not null the score is
 * coloured and beats, and a ball drops in beside it.
 */
import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { FootballCrest } from '../kit/FootballCrest';
import type { FootballTeam } from '../matches/footballMatch';
import { GoalBall, PulseOnGoal } from './GoalBall';

interface Props {
  team: FootballTeam;
  /**
   * Null with showScore set is drawn as a dash.
   */
  score: number | null;
  /** Of the shoot-out. */
  penalties: number | null;
  tone: 'winner' | 'loser' | 'normal';
  showScore: boolean;
  /** Names the goal that this side has just scored. */
  goal?: number | null;
  testID: string;
}

/**
 * Before scaling: GoalBall takes it as it is, because the glyph inside scales it, whereas the
 * margin here has to scale it itself.
 */
const BALL = 22;
const BOLD = { fontFamily: 'PlusJakartaSans_700Bold' };

/** One side of a match: who plays, and how many goals it has. */
export function FootballTeamRow({ team, score, penalties, tone, showScore, goal = null, testID }: Props) {
  const rs = useRs();
  const color = tone === 'loser' ? 'textSecondary' : 'textPrimary';
  // The score column is at least 56 wide and the ball sits 62 from the right, so it lands 6 to the
  // left of that column. Its key is the goal number, since GoalBall plays on mounting and a second
  // goal needs a new one. Goal is compared with null, so a number 0 would count too.
  return (
    <Box testID={testID} flexDirection="row" alignItems="center" gap="space2" minHeight={rs(32)}>
      <FootballCrest uri={team.imageUrl} name={team.name} size={28} testID={`${testID}-crest`} />
      <Text
        variant="cardTitle"
        {...(tone === 'winner' && BOLD)}
        flex={1}
        color={color}
        {...LETTER_ROOM}
        numberOfLines={1}
      >
        {team.name}
      </Text>
      {showScore && (
        <Box
          flexDirection="row"
          alignItems="center"
          justifyContent="flex-end"
          gap="space1"
          style={{ minWidth: rs(56) }}
        >
          {penalties !== null && (
            <Text variant="caption" color="textSecondary" fontVariant={['tabular-nums']}>
              {`(${penalties})`}
            </Text>
          )}
          <PulseOnGoal playId={goal}>
            <Text
              testID={`${testID}-score`}
              variant="scoreValue"
              color={goal === null ? color : 'warning500'}
              fontVariant={['tabular-nums']}
            >
              {score ?? '–'}
            </Text>
          </PulseOnGoal>
        </Box>
      )}
      {showScore && goal !== null && (
        <GoalBall
          key={goal}
          size={BALL}
          testID={`${testID}-goal-ball`}
          style={{ position: 'absolute', right: rs(62), top: '50%', marginTop: -rs(BALL) / 2 }}
        />
      )}
    </Box>
  );
}
