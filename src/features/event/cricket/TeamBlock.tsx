/*
 * Draws one team of the score card: its crest, code, score with overs and status. The size of the
 * score depends on the room it gets, so `Score` renders twice: first unseen at width 0, then, once
 * `onLayout` has told the width, at a size that `fitFontSize` picks for it. The right-hand team is
 * the mirror image of the left-hand one.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import { NO_SCORE, type ScoreboardTeam } from '@/features/sports/cricket/scoreboard';
import { useRs } from '@/theme/theme';
import { fitFontSize } from '@/ui/fitFontSize';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { cardSizes } from './cardSizes';
import { TeamCrest } from './TeamCrest';

/**
 * The two words also serve as translation keys, `event.batting` and `event.yetToBat`, so renaming
 * one means renaming its key. Null gives neither dot nor word.
 */
export type TeamStatus = 'batting' | 'yetToBat' | null;

interface Props {
  team: ScoreboardTeam;
  status: TeamStatus;
  align: 'left' | 'right';
  compact: boolean;
}

/**
 * Serves both for drawing the overs and for reserving their width in `Score`, so the two can't
 * drift apart.
 */
const OVERS_SIZE = 12;

/** A team with its score, one line for each innings. */
export function TeamBlock({ team, status, align, compact }: Props) {
  const rs = useRs();
  // Reversing the row puts the right-hand team's crest at the outer edge of the card, with its
  // text set against the crest.
  const isRight = align === 'right';
  return (
    <Box flex={1} flexDirection={isRight ? 'row-reverse' : 'row'} alignItems="center" style={{ gap: rs(8) }}>
      <TeamCrest team={team} compact={compact} />
      <Box flex={1} alignItems={isRight ? 'flex-end' : 'flex-start'}>
        <Text variant="labelBold" color="textPrimary" numberOfLines={1} {...LETTER_ROOM}>
          {team.code}
        </Text>
        <Score team={team} align={align} compact={compact} />
        <Status status={status} />
      </Box>
    </Box>
  );
}

function Score({ team: { score, overs }, align, compact }: Omit<Props, 'status'>) {
  const rs = useRs();
  const [width, setWidth] = useState(0);
  const sizes = cardSizes(compact);
  const hasScore = score !== NO_SCORE;
  // Gives "  (18.2)", or "  ( - )" when the score or the overs are missing.
  const played = `  (${(hasScore && overs) || ' - '})`;
  // A score of "145/3 & 88/2" becomes "145-3" and "88-2", and the second line then gets its "& "
  // back in front.
  const innings = (hasScore ? score.replaceAll('/', '-') : '-').split(' & ');
  const lines = innings.map((line, i) => (i > 0 ? `& ${line}` : line));
  const last = lines.length - 1;
  // The tightest line sets the size for all, so the innings of a team look alike. Only the last
  // line carries the overs and keeps room for them: "  (18.2)" has 8 characters, so 8 × 12 × 0.5 =
  // 48 before scaling. A missing score is capped at 20 instead of the card's score size.
  const fontSize = Math.min(
    ...lines.map((line, i) =>
      fitFontSize({
        chars: line.length,
        width,
        maxSize: rs(hasScore ? sizes.score : 20),
        minSize: rs(14),
        charWidthEm: 0.7,
        reservedWidth: i === last ? played.length * rs(OVERS_SIZE) * 0.5 : 0,
      }),
    ),
  );
  return (
    <Box
      width="100%"
      justifyContent="center"
      opacity={width > 0 ? 1 : 0} // before, it would be cut
      style={{ minHeight: rs(sizes.scoreLine) }}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {lines.map((line, i) => (
        <Text
          key={i}
          fontFamily="PlusJakartaSans_800ExtraBold"
          fontSize={fontSize}
          lineHeight={Math.min(rs(sizes.scoreLine), fontSize * 1.4)}
          color="textPrimary"
          fontVariant={['tabular-nums']}
          textAlign={align}
          numberOfLines={i === last && width > 0 ? 2 : 1} // before, the size isn't the one that fits
          adjustsFontSizeToFit
          minimumFontScale={0.55}
        >
          {line}
          {i === last && (
            <Text
              fontFamily="PlusJakartaSans_500Medium"
              fontSize={rs(OVERS_SIZE)}
              color="textSecondary"
              fontVariant={['tabular-nums']}
            >
              {played}
            </Text>
          )}
        </Text>
      ))}
    </Box>
  );
}

/** Takes its room also without a word to say, so that both teams stand at the same height. */
function Status({ status }: { status: TeamStatus }) {
  const { t } = useTranslation();
  const rs = useRs();
  const dot = { width: rs(7), height: rs(7) };
  return (
    <Box flexDirection="row" alignItems="center" gap="space1">
      {status && (
        <Box
          borderRadius="full"
          backgroundColor={status === 'batting' ? 'actionYes500' : 'neutral400'}
          style={dot}
        />
      )}
      <Text variant="meta" numberOfLines={1} {...LETTER_ROOM}>
        {status ? t(`event.${status}`) : ' '}
      </Text>
    </Box>
  );
}
