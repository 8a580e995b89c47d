/*
 * Shows a single over: its number and status, the time left for bets, its balls, its totals and a
 * sentence on what is happening. The parent decides the phase and the seconds; this panel keeps no
 * state or timer. A finished result takes the place of the live round wherever both are given, and
 * until then runs and wickets are counted from the balls. Balls then draws a disc for each ball
 * and dashed rings for those to come.
 */
import { useTranslation } from 'react-i18next';

import { useTheme } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

import type { OverPhase } from './overPhase';
import { StatusPill, zbStatusPill } from './StatusPill';
import type { Ball, Over, PlayedOver } from './zorbatDocument';

const NO_BALLS: readonly Ball[] = [];
/**
 * These labels are shown as balls but take up none of the six places of an over.
 */
const EXTRAS = ['wd', 'nb'];
const BALL_COLORS: Record<string, [face: string, ink: string]> = {
  '6': ['#F2B925', '#2B1D00'],
  '4': ['#2F6FE0', '#FFFFFF'],
  W: ['#E0453F', '#FFFFFF'],
  wd: ['#7B5BD6', '#FFFFFF'],
  nb: ['#7B5BD6', '#FFFFFF'],
  '0': ['#3A3F63', '#C9CCE6'],
};
/**
 * For labels without a colour of their own, such as '1' or '2'.
 */
const SCORING: [string, string] = ['#2E9E5B', '#FFFFFF'];

interface Props {
  phase: OverPhase;
  round: Over | null;
  /** Its totals, once it has been bowled. */
  result: PlayedOver | null;
  /**
   * Drives both the pill's time and the bar, and is used only while betting runs by the clock.
   */
  secondsLeft: number;
  /**
   * The full length of the betting window, against which the bar is measured.
   */
  bettingSeconds: number;
  /**
   * False when no closing time is known: the bar is hidden and the pill shows no time.
   */
  clocked: boolean;
}

/** One over, ball by ball. */
export function ZbOverPanel({ phase, round, result, secondsLeft, bettingSeconds, clocked }: Props) {
  const { t } = useTranslation();
  const { shadows } = useTheme();
  const over = result ?? round;
  const balls = over?.balls ?? NO_BALLS;
  // The ?? keeps a final total of 0, which || would replace with the sum of the balls.
  const runs = result?.runs ?? balls.reduce((sum, ball) => sum + ball.runs, 0);
  // Only a label of exactly 'W' counts as a wicket while the over has no result yet.
  const wickets = result?.wickets ?? balls.filter(({ label }) => label === 'W').length;
  const isVoid = Boolean(result?.voidReason);
  // 10 seconds left of 25 give 0.4, a bar of 40%. A window of zero gives an empty bar instead of a
  // division by zero, and the cap holds the bar at full width if more time is left than the window
  // lasts.
  const share = bettingSeconds > 0 ? Math.min(1, secondsLeft / bettingSeconds) : 0;

  // Null leaves the sentence out, as for a live over or a result that was not voided.
  const caption = () => {
    if (phase === 'result') return isVoid ? t('casino.zbRefundedBody') : null;
    if (phase === 'betting') return t('casino.zbBettingCaption');
    return phase === 'waiting' ? t('casino.zbWaitingBody') : null;
  };
  const told = caption();
  return (
    <Box gap="space3" padding="space4" borderRadius="xl" backgroundColor="diceHeroDeep" style={shadows.elev2}>
      <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space2">
        <Text variant="diceHeading" color="diceOnDark">
          {over ? t('casino.zbOver', { over: String(over.over) }) : t('casino.zbTitle')}
        </Text>
        <StatusPill pill={zbStatusPill(phase, secondsLeft, isVoid, t, clocked)} />
      </Box>
      {phase === 'betting' && clocked && (
        <Box height={4} borderRadius="full" overflow="hidden" backgroundColor="diceHeroTrack">
          <Box
            height="100%"
            backgroundColor="diceGold"
            style={{ width: `${Math.round(Math.max(0, share) * 100)}%` }}
          />
        </Box>
      )}
      <Balls balls={balls} isOver={phase === 'result'} />
      <Box flexDirection="row" justifyContent="space-between" gap="space2">
        <Text variant="diceSmall" color="diceHeroLabel">
          {t('casino.zbThisOverTotal', { runs: String(runs), wickets: String(wickets) })}
        </Text>
        {over && (
          <Text variant="diceSmall" color="diceHeroLabel">
            {t('casino.zbLine', { line: String(over.runsLine) })}
          </Text>
        )}
      </Box>
      {told !== null && (
        <Text variant="diceBody" color="diceHeroLabel">
          {told}
        </Text>
      )}
    </Box>
  );
}

/** The balls so far, and room for those to come: wides and no-balls don't count. */
function Balls({ balls, isOver }: { balls: readonly Ball[]; isOver: boolean }) {
  const { t } = useTranslation();
  const { spacing } = useTheme();
  const side = spacing.space10;
  // After '1', 'wd' and '4' this is 2, so four rings follow the three discs. With more than six
  // legal balls the count of rings stops at zero, and a finished over has none even if it was cut
  // short.
  const legal = balls.filter(({ label }) => !EXTRAS.includes(label)).length;
  const round = { width: side, height: side, borderWidth: 2 };
  return (
    <Box
      accessibilityLabel={t('casino.zbThisOver')}
      flexDirection="row"
      flexWrap="wrap"
      justifyContent="center"
      gap="space2"
    >
      {balls.map(({ label }, place) => {
        const [backgroundColor, color] = BALL_COLORS[label] ?? SCORING;
        return (
          <Box
            key={place}
            alignItems="center"
            justifyContent="center"
            borderRadius="full"
            style={{ ...round, backgroundColor, borderColor: 'rgba(255,255,255,0.18)' }}
          >
            <Text variant="diceLabel" style={{ color }}>
              {label}
            </Text>
          </Box>
        );
      })}
      {Array.from({ length: isOver ? 0 : Math.max(0, 6 - legal) }, (_, place) => (
        <Box
          key={`to come ${place}`}
          borderRadius="full"
          borderStyle="dashed"
          borderColor="diceHeroTrack"
          style={round}
        />
      ))}
    </Box>
  );
}
