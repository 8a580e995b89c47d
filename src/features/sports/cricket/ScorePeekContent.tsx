/*
 * Draws the live cricket score in two forms: a small round bubble with the batting team and its
 * score, and a card with both teams, the rates and the current over. Both take the same props,
 * worked out by the caller, and hold no state. The card hands its board on to a header, a row for
 * each team and, once there is something to tell, a block of details. Scores pass through `spoken`
 * on their way to the screen, so the board itself keeps the slash.
 */
import { useTranslation } from 'react-i18next';

import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { PEEK_BUBBLE_SIZE } from '@/ui/FloatingPeek';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { type BallChip, type CricketScoreboard, lastInnings, type ScoreboardTeam } from './scoreboard';
import { TeamDisc } from './TeamDisc';

interface Props {
  board: CricketScoreboard;
  /**
   * Matched with the board's teams by `code`, so it need not be the same object as `teamA` or
   * `teamB`.
   */
  batting: ScoreboardTeam;
  /**
   * While false, the bubble shows the team's code in place of a score, no row is bold and the line
   * of rates is left out.
   */
  hasScore: boolean;
  /** The match has its result. */
  isOver: boolean;
  /** The score comes from the match as it is played. */
  isLive: boolean;
}

/** "154-3", as it is said. */
const spoken = (score: string) => score.replaceAll('/', '-');

/**
 * There is room for one short line, so of a score with several innings only what `lastInnings`
 * picks is shown.
 */
export function ScorePeekBubble({ batting, hasScore, isLive }: Props) {
  const rs = useRs();
  const size = rs(PEEK_BUBBLE_SIZE);
  return (
    <Box alignItems="center" justifyContent="center" style={{ width: size, height: size, gap: rs(2) }}>
      <TeamDisc team={batting} size={26} />
      <Text variant="microStrong" color="textPrimary" fontVariant={['tabular-nums']} numberOfLines={1}>
        {hasScore ? spoken(lastInnings(batting.score)) : batting.code}
      </Text>
      {isLive && (
        <Box
          position="absolute"
          borderRadius="full"
          borderWidth={1}
          borderColor="surfaceCard"
          backgroundColor="actionNo500"
          style={{ top: rs(6), right: rs(6), width: rs(8), height: rs(8) }}
        />
      )}
    </Box>
  );
}

export function ScorePeekCard({ board, batting, hasScore, isOver, isLive }: Props) {
  const { teamA, teamB } = board;
  // A finished match without a score is not to come: it keeps its details, so that its status line
  // can still be read.
  const isToCome = !hasScore && !isOver;
  // Two innings leave a name no room.
  const byCode = [teamA, teamB].some(({ score }) => score.includes('&'));
  // After the result neither row stands out. The codes must differ for this to mark one row, as
  // two teams with the same code would both be bold.
  const isBold = (team: ScoreboardTeam) => hasScore && !isOver && team.code === batting.code;
  return (
    <Box padding="space3" gap="space2">
      <Header codes={`${teamA.code} · ${teamB.code}`} isToCome={isToCome} isLive={isLive} />
      <TeamRow team={teamA} isBold={isBold(teamA)} byCode={byCode} />
      <TeamRow team={teamB} isBold={isBold(teamB)} byCode={byCode} />
      {!isToCome && <Details {...{ board, batting, hasScore, isOver }} />}
    </Box>
  );
}

/**
 * Being live goes first: the live label shows even while there is no score yet. The codes are the
 * title only of a match that is neither live nor to come, such as a finished one.
 */
function Header({ codes, isToCome, isLive }: { codes: string; isToCome: boolean; isLive: boolean }) {
  const { t } = useTranslation();
  const rs = useRs();
  const dot = { width: rs(6), height: rs(6) };
  return (
    <Box flexDirection="row" alignItems="center" gap="space1">
      {isLive && <Box borderRadius="full" backgroundColor="actionNo500" style={dot} />}
      <Text
        variant="captionBold"
        flex={1}
        numberOfLines={1}
        {...LETTER_ROOM}
        color={isLive ? 'no700' : 'textSecondary'}
      >
        {isLive ? t('event.scorePeekLive') : isToCome ? t('event.scorePeekNotStarted') : codes}
      </Text>
      <Icon name="chevUp" size={rs(14)} color="textSecondary" />
    </Box>
  );
}

/**
 * The name takes the free width and is cut to one line, while score and overs keep theirs. An
 * empty name gives way to the code.
 */
function TeamRow({ team, isBold, byCode }: { team: ScoreboardTeam; isBold: boolean; byCode: boolean }) {
  const { name, code, score, overs } = team;
  return (
    <Box flexDirection="row" alignItems="center" gap="space2">
      <TeamDisc team={team} size={22} />
      <Text
        variant={isBold ? 'captionBold' : 'caption'}
        color={isBold ? 'textPrimary' : 'textSecondary'}
        flex={1}
        numberOfLines={1}
        {...LETTER_ROOM}
      >
        {byCode ? code : name || code}
      </Text>
      <Text variant="captionBold" color="textPrimary" fontVariant={['tabular-nums']}>
        {spoken(score)}
      </Text>
      {overs !== '' && (
        <Text variant="footnote" fontVariant={['tabular-nums']}>
          {overs}
        </Text>
      )}
    </Box>
  );
}

function Details({ board, batting, hasScore, isOver }: Omit<Props, 'isLive'>) {
  const { t } = useTranslation();
  const { target, crr, rrr, statusLine, currentOverBalls } = board;
  // A target of 0 means that nobody chases yet, which drops both the required rate and the target
  // line.
  const isChase = target > 0;
  const doing = `${t(isChase ? 'event.scorePeekChasing' : 'event.scorePeekBatting')} ${batting.code}`;
  // A chase with `crr` 8.2 and `rrr` 9.1 reads `CRR 8.2  ·  RRR 9.1` once the match is over;
  // before that `doing` stands in front.
  const rates = [`CRR ${crr}`, ...(isChase ? [`RRR ${rrr}`] : [])];
  return (
    <>
      <Box height={1} backgroundColor="surfaceDivider" />
      {hasScore && (
        <Text variant="note" fontVariant={['tabular-nums']}>
          {(isOver ? rates : [doing, ...rates]).join('  ·  ')}
        </Text>
      )}
      {isChase && (
        <Text variant="noteStrong" color="textPrimary" fontVariant={['tabular-nums']}>
          {t('event.goalTargetLabel', { target })}
        </Text>
      )}
      {statusLine !== '' && (
        <Text variant="note" numberOfLines={2}>
          {statusLine}
        </Text>
      )}
      {currentOverBalls.length > 0 && <OverRow balls={currentOverBalls} />}
    </>
  );
}

/**
 * `satisfies` demands an entry for each kind of ball, so a new kind in `BallChip` doesn't compile
 * until it has its colours here.
 */
const CHIPS = {
  six: { background: 'actionYes500', ink: 'textOnMedia' },
  four: { background: 'secondary600', ink: 'textOnMedia' },
  wicket: { background: 'actionNo500', ink: 'textOnMedia' },
  dot: { background: 'surfaceInput', ink: 'textSecondary' },
} as const satisfies Record<BallChip['kind'], Record<'background' | 'ink', ColorToken>>;

function OverRow({ balls }: { balls: readonly BallChip[] }) {
  const { t } = useTranslation();
  const rs = useRs();
  // Minimums rather than fixed sizes, so a longer label widens its chip. The row wraps because
  // wides and no-balls can make an over longer than six balls.
  const size = { minWidth: rs(18), minHeight: rs(18) };
  return (
    <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="space1">
      <Text variant="note">{t('event.overLabel')}</Text>
      {balls.map(({ key, label, kind }) => (
        <Box
          key={key}
          alignItems="center"
          justifyContent="center"
          paddingHorizontal="space1"
          borderRadius="full"
          backgroundColor={CHIPS[kind].background}
          style={size}
        >
          <Text variant="microBold" color={CHIPS[kind].ink} fontVariant={['tabular-nums']} numberOfLines={1}>
            {label}
          </Text>
        </Box>
      ))}
    </Box>
  );
}
