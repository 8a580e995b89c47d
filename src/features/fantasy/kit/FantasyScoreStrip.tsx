/*
 * Turns a cricket scoreboard into a compact strip: a row for either team, a status line, and the
 * balls of the over if there are any. The status text goes through parseStatusDetails both for the
 * trophy beside a team and for the wording of the line, so the two agree. The second team is drawn
 * as the batting side, with stronger text, so the look relies on the order of the teams in the
 * board.
 */
import { useTranslation } from 'react-i18next';

import type { BallChip, CricketScoreboard, ScoreboardTeam } from '@/features/sports/cricket/scoreboard';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { FantasyCrest } from './FantasyCrest';
import { parseStatusDetails } from './statusDetails';

interface Props {
  board: CricketScoreboard;
  /** The caller tells of the toss elsewhere. */
  hideToss?: boolean;
}

/** Both scores, how it stands, and the balls of the over. */
export function FantasyScoreStrip({ board, hideToss = false }: Props) {
  const rs = useRs();
  const { teamA, teamB, currentOverBalls } = board;
  const details = parseStatusDetails(board.statusLine, board);
  // parseStatusDetails hands back one of the two team objects it was given, so identity is enough
  // to find the winner's row. A winner that is neither team gives null, and no row gets the
  // trophy.
  const winner = details?.type === 'winner' ? details.team : null;
  return (
    <Box style={{ gap: rs(6) }}>
      <ScoreSide team={teamA} isWinner={winner === teamA} />
      <ScoreSide team={teamB} batting isWinner={winner === teamB} />
      <StatusLine board={board} hideToss={hideToss} />
      {currentOverBalls.length > 0 && <OverBalls balls={currentOverBalls} />}
    </Box>
  );
}

/**
 * Shows one thing, by rank: a result, then the target, then the toss, then whatever else the text
 * says. A target therefore hides the toss and other remarks, but not the result.
 */
function StatusLine({ board, hideToss }: Required<Props>) {
  const { t } = useTranslation();
  const { target, runsNeeded, ballsLeft, statusLine } = board;
  const details = parseStatusDetails(statusLine, board);
  const line = (text: string, color: ColorToken, bold = false) => (
    <Text variant={bold ? 'captionStrong' : 'caption'} color={color} {...LETTER_ROOM} numberOfLines={1}>
      {text}
    </Text>
  );
  if (details?.type === 'winner') return line(`🏆 ${details.text}`, 'warning700', true);
  if (target > 0) {
    // Both figures must be numbers, and 0 counts as one. With 24 runs and 18 balls the line ends
    // in " · Need 24 off 18b"; otherwise the target stands alone.
    const isKnown = typeof runsNeeded === 'number' && typeof ballsLeft === 'number';
    const needed = isKnown ? ` · Need ${runsNeeded} off ${ballsLeft}b` : '';
    return line(`🎯 ${t('event.goalTargetLabel', { target })}${needed}`, 'textSecondary');
  }
  // With hideToss the line is left out and nothing else takes its place.
  if (details?.type === 'toss') return hideToss ? null : line(details.text, 'yes700', true);
  // A blank status line gives null details, so nothing is drawn.
  return details && line(details.text, 'textSecondary');
}

interface ScoreSideProps {
  team: ScoreboardTeam;
  batting?: boolean;
  isWinner: boolean;
}

/**
 * Shows the code, or the name when the code is empty. A score such as "185/4" is written "185-4",
 * and an empty one becomes a dash; empty overs are left out.
 */
function ScoreSide({ team, batting = false, isWinner }: ScoreSideProps) {
  const rs = useRs();
  const color = batting ? 'textPrimary' : 'textSecondary';
  const { name, code, imageUrl, score, overs } = team;
  return (
    <Box flexDirection="row" alignItems="center" gap="space2">
      <FantasyCrest name={name} code={code} imageUrl={imageUrl} size={28} />
      <Box flex={1} minWidth={0} flexDirection="row" alignItems="center" gap="space1">
        <Text
          variant={batting ? 'labelStrong' : 'caption'}
          color={color}
          {...LETTER_ROOM}
          flexShrink={1}
          numberOfLines={1}
        >
          {code || name}
        </Text>
        {isWinner && (
          <Box paddingHorizontal="space1" borderRadius="full" backgroundColor="warning50">
            <Text variant="micro">🏆</Text>
          </Box>
        )}
      </Box>
      <Text variant="labelBold" color={color} fontVariant={['tabular-nums']} style={{ marginLeft: rs(4) }}>
        {score ? score.replaceAll('/', '-') : '—'}
      </Text>
      {overs !== '' && (
        <Text variant="micro" color="textSecondary" fontVariant={['tabular-nums']}>
          {overs}
        </Text>
      )}
    </Box>
  );
}

/**
 * The kinds of ball with a colour of their own. Another kind yields undefined at run time, which
 * OverBalls turns into a plain chip with secondary text.
 */
const FILL: Record<string, ColorToken> = { six: 'actionYes500', four: 'secondary600', wicket: 'actionNo500' };

function OverBalls({ balls }: { balls: readonly BallChip[] }) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="space1">
      <Text variant="micro" color="textSecondary">
        {t('event.overLabel')}
      </Text>
      {balls.map(({ key, label, kind }) => {
        const fill = FILL[kind];
        return (
          <Box
            key={key}
            minWidth={rs(18)}
            height={rs(18)}
            paddingHorizontal="space1"
            alignItems="center"
            justifyContent="center"
            borderRadius="full"
            backgroundColor={fill ?? 'surfaceInput'}
          >
            <Text
              variant="micro"
              color={fill ? 'textOnMedia' : 'textSecondary'}
              numberOfLines={1}
              fontVariant={['tabular-nums']}
              allowFontScaling={false}
            >
              {label}
            </Text>
          </Box>
        );
      })}
    </Box>
  );
}
