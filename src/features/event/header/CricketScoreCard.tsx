/*
 * Draws the cricket score of the expanded header: a framed card with a row for each team and,
 * depending on the state of the match, a toss line, the rates and a status line.
 * `CricketScoreCard` makes that choice from the board's target and from whether the board is
 * empty. The scroll progress is used here for the rates alone; the card as a whole is handled by
 * the header around it. The frame and the placeholder block are shared with the chart, the stats
 * and the collapsed bar.
 */
import type { ReactNode } from 'react';
import Animated, { type SharedValue } from 'react-native-reanimated';

import {
  type BallChip,
  type CricketScoreboard,
  isEmptyCricketScoreboard,
  type ScoreboardTeam,
} from '@/features/sports/cricket/scoreboard';
import { TeamDisc } from '@/features/sports/cricket/TeamDisc';
import { colorWithAlpha } from '@/theme/colorWithAlpha';
import { mediaHeroSs1 } from '@/theme/mediaColors';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { PARTS, useCollapsePart } from './useHeaderCollapse';

const { highlight, muted, scoreboardBg, text } = mediaHeroSs1;

export const HeroCard = ({ children }: { children: ReactNode }) => (
  <Box
    padding="space3"
    gap="space3"
    borderRadius="lg"
    borderWidth={1}
    style={{ backgroundColor: scoreboardBg, borderColor: colorWithAlpha(text, 0.12) }}
  >
    {children}
  </Box>
);

interface Props {
  board: CricketScoreboard;
  progress: SharedValue<number>;
}

/** The score of a match, with the over in progress and, in a chase, what is still to get. */
export function CricketScoreCard({ board, progress }: Props) {
  // The rates get a part of the collapse to themselves, on top of the one that the header applies
  // to the whole board.
  const fading = useCollapsePart(progress, PARTS.rates);
  const { teamA, teamB, target, statusLine } = board;
  // The target decides where `statusLine` goes. At 0 it is searched for a toss and shown above the
  // teams; above 0 it is printed unchanged at the foot of the card.
  const isChase = target > 0;
  const isEmpty = isEmptyCricketScoreboard(board);
  return (
    <HeroCard>
      {!isChase && !isEmpty && <TossBanner board={board} />}
      <TeamScoreRow team={teamA} />
      <TeamScoreRow team={teamB} />
      {!isEmpty && (
        <Animated.View style={fading}>
          <Rates board={board} />
        </Animated.View>
      )}
      {isChase && statusLine !== '' && <Line color={highlight}>{statusLine}</Line>}
    </HeroCard>
  );
}

/**
 * Without `lines` the text may wrap; the toss banner passes 1 to stay on a single line.
 */
const Line = ({ color, lines, children }: { color: string; lines?: number; children: ReactNode }) => (
  <Text
    variant="captionStrong"
    fontVariant={['tabular-nums']}
    numberOfLines={lines}
    style={[{ color }, LETTER_ROOM.style]}
  >
    {children}
  </Text>
);

/**
 * Puts a backslash before the characters that mean something in a regular expression. Without it
 * the brackets in a name like "India (W)" would form a group, and the name would not match itself.
 */
const literally = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

/** With the codes of both teams in place of their names; empty when the line names neither. */
export function tossLine({ teamA, teamB, statusLine }: CricketScoreboard): {
  team: ScoreboardTeam;
  text: string;
} | null {
  // An empty name has to be skipped, since every string includes the empty one. When the line
  // names both teams, team A is taken.
  const team = [teamA, teamB].find(({ name }) => name !== '' && statusLine.includes(name));
  if (!team) return null;
  // An empty name is skipped here too, as its pattern would match between all letters. The code is
  // given by a function because "$&" and the like have a meaning in a replacement string.
  const shorten = (line: string, { name, code }: ScoreboardTeam) =>
    name === '' ? line : line.replace(new RegExp(literally(name), 'gi'), () => code);
  // Both names are replaced in turn, team A first, team B on the result. With the codes IND and
  // NEP, "India chose to bat against Nepal" becomes "IND chose to bat against NEP".
  return { team, text: [teamA, teamB].reduce(shorten, statusLine) };
}

/**
 * A status line that names neither team leaves no banner and no gap, as the card spaces only what
 * is rendered.
 */
function TossBanner({ board }: { board: CricketScoreboard }) {
  const toss = tossLine(board);
  if (!toss) return null;
  return (
    <Box flexDirection="row" alignItems="center" justifyContent="flex-end" gap="space2">
      <TeamDisc team={toss.team} size={18} />
      <Box flexShrink={1}>
        <Line color={highlight} lines={1}>
          {toss.text}
        </Line>
      </Box>
    </Box>
  );
}

/**
 * The name takes the free width and is cut to one line, so the score keeps its room. Empty overs
 * leave out the brackets as well.
 */
function TeamScoreRow({ team }: { team: ScoreboardTeam }) {
  const { name, score, overs } = team;
  return (
    <Box flexDirection="row" alignItems="center" gap="space2">
      <TeamDisc team={team} size={28} />
      <Text variant="labelStrong" flex={1} numberOfLines={1} style={[{ color: text }, LETTER_ROOM.style]}>
        {name}
      </Text>
      <Text variant="labelStrong" fontVariant={['tabular-nums']} style={{ color: text }}>
        {score}
        {overs !== '' && <Text variant="label" style={{ color: muted }}>{` (${overs})`}</Text>}
      </Text>
    </Box>
  );
}

/**
 * The required rate and the target mean something only in a chase; before it the current rate
 * stands alone.
 */
function Rates({ board: { crr, rrr, target, currentOverBalls } }: { board: CricketScoreboard }) {
  const isChase = target > 0;
  return (
    <Box gap="space2">
      <CurrentOverBalls balls={currentOverBalls} />
      <Box flexDirection="row" justifyContent="space-between" gap="space3">
        <Line color={muted}>{isChase ? `RR ${crr}, RRR ${rrr}` : `RR ${crr}`}</Line>
        {isChase && (
          <Line color={muted}>
            Target{' '}
            <Text variant="captionStrong" style={{ color: highlight }}>
              {target}
            </Text>
          </Line>
        )}
      </Box>
    </Box>
  );
}

/**
 * A kind that is not listed has no token, and its chip falls back to a faint tint of the text
 * color.
 */
const BALLS: Partial<Record<BallChip['kind'], ColorToken>> = {
  six: 'actionYes500',
  four: 'secondary600',
  wicket: 'actionNo500',
};

/**
 * An over without balls draws nothing, not even an empty row. The labels ignore the system's font
 * size, because the chips have a fixed height that larger text would not fit.
 */
function CurrentOverBalls({ balls }: { balls: readonly BallChip[] }) {
  const rs = useRs();
  if (balls.length === 0) return null;
  return (
    <Box flexDirection="row" flexWrap="wrap" style={{ gap: rs(6) }}>
      {balls.map(({ key, label, kind }) => (
        <Box
          key={key}
          alignItems="center"
          justifyContent="center"
          borderRadius="full"
          backgroundColor={BALLS[kind]}
          style={[
            { minWidth: rs(22), height: rs(22), paddingHorizontal: rs(3) },
            !BALLS[kind] && { backgroundColor: colorWithAlpha(text, 0.12) },
          ]}
        >
          <Text variant="microBold" color="textOnMedia" allowFontScaling={false}>
            {label}
          </Text>
        </Box>
      ))}
    </Box>
  );
}

/**
 * Follows the layout of `TeamScoreRow`, with a round block of 28 where the disc goes, so that less
 * shifts when the score arrives.
 */
export function CricketScoreboardSkeleton() {
  const rs = useRs();
  return (
    <HeroCard>
      {['a', 'b'].map((team) => (
        <Box key={team} flexDirection="row" alignItems="center" gap="space2">
          <Faint width={rs(28)} height={rs(28)} />
          <Box flex={1}>
            <Faint width="50%" height={rs(14)} />
          </Box>
          <Faint width={rs(50)} height={rs(14)} />
        </Box>
      ))}
      <Faint width="45%" height={rs(12)} />
    </HeroCard>
  );
}

/**
 * Numbers are used as given, so callers scale them with `rs` first; a percentage refers to the
 * parent's width.
 */
export const Faint = (block: { width: number | `${number}%`; height: number }) => (
  <Box opacity={0.5}>
    <SkeletonBlock {...block} borderRadius="full" />
  </Box>
);
