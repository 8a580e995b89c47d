/*
 * Shows a trader's profit or loss for a chosen period with a chart, and three figures that do not
 * depend on the period. No state is kept here: the period, its setter and both answers come from
 * ProfileTop. The sign of a figure picks a set of colours through lookOf, which the verdict, the
 * amount, the chart and the percentage share.
 */
import { useTranslation } from 'react-i18next';

import { PL_PERIODS, type PlPeriod, type PublicPlHistory, type PublicProfileStats } from '@/api/profiles';
import { formatInrVolume, formatSignedRupee, NO_FIGURE } from '@/market/money';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { Sparkline } from '@/ui/charts/Sparkline';
import type { IconName } from '@/ui/iconGlyphs';
import { SegmentedControl } from '@/ui/inputs/SegmentedControl';
import { Box, Card, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatAccuracyLabel } from '../leaderboard/leaderboardModel';

interface Props {
  /**
   * Null while there is no answer, which shows as NO_FIGURE. After a change of period it may still
   * be the answer for the one before.
   */
  pl: PublicPlHistory | null;
  stats: PublicProfileStats | null;
  period: PlPeriod;
  onPeriodChange: (period: PlPeriod) => void;
}

/**
 * With satisfies, a new period without a label does not compile, and as const keeps the keys exact
 * for t.
 */
const PERIOD_LABELS = {
  '1D': 'profile.timeframe1d',
  '1W': 'profile.timeframe1w',
  '1M': 'profile.timeframe1m',
  ALL: 'profile.timeframeAll',
} as const satisfies Record<PlPeriod, string>;

/**
 * The ink is for small text, the fill for the ground behind it, the line for the chart, the border
 * and the large amount.
 */
interface Look {
  ink: ColorToken;
  fill: ColorToken;
  line: ColorToken;
}
const GAIN: Look = { ink: 'yes700', fill: 'yes50', line: 'yes500' };
const LOSS: Look = { ink: 'no700', fill: 'no50', line: 'no500' };
/**
 * Zero is a gain: an amount of 0 reads as +₹ 0.00 and Profitable.
 */
const lookOf = (figure: number) => (figure >= 0 ? GAIN : LOSS);

/** How a trader has done. */
export function ProfilePerformanceCard({ pl, stats, period, onPeriodChange }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // Missing stats pass through && as null, and the tile puts NO_FIGURE there; a predictionsCount
  // of 0 is still shown as 0. A volume of 836000 becomes ₹8.36L.
  return (
    <Box gap="space3">
      <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space3">
        <Text variant="h3" role="heading" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
          {t('profile.performance')}
        </Text>
        <Box flex={1} style={{ maxWidth: rs(196) }}>
          <SegmentedControl
            density="compact"
            accent
            options={PL_PERIODS.map((value) => ({ value, label: t(PERIOD_LABELS[value]) }))}
            value={period}
            onChange={onPeriodChange}
          />
        </Box>
      </Box>
      <Card gap="space3">
        <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space2">
          <Box flexDirection="row" alignItems="center" gap="space1" flexShrink={1}>
            <Text variant="label" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
              {t('profile.totalPl')}
            </Text>
            <Icon name="info" size={rs(14)} color="textPlaceholder" />
          </Box>
          {pl && <Verdict amount={pl.summary.amount} />}
        </Box>
        {pl ? (
          <Profit history={pl} />
        ) : (
          <Text variant="heroValue" color="textPlaceholder">
            {NO_FIGURE}
          </Text>
        )}
        <Box flexDirection="row" gap="space2">
          <StatTile
            icon="chartBars"
            label={t('profile.volume')}
            value={stats && formatInrVolume(stats.volume)}
          />
          <StatTile
            icon="trendingUp"
            label={t('profile.predictions')}
            value={stats && String(stats.predictionsCount)}
          />
          <StatTile
            icon="target"
            label={t('profile.accuracy')}
            value={stats && formatAccuracyLabel(stats.accuracyPct)}
          />
        </Box>
      </Card>
    </Box>
  );
}

function Verdict({ amount }: { amount: number }) {
  const { t } = useTranslation();
  const { ink, fill } = lookOf(amount);
  // Has to draw the line at 0 as lookOf does, or words and colours would disagree.
  const isGain = amount >= 0;
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space1"
      paddingHorizontal="space2"
      paddingVertical="space1"
      borderRadius="full"
      backgroundColor={fill}
    >
      <Icon name={isGain ? 'arrowUpRt' : 'trendingDown'} size={12} stroke={2} color={ink} />
      <Text variant="metaStrong" color={ink}>
        {t(isGain ? 'profile.profitable' : 'profile.atALoss')}
      </Text>
    </Box>
  );
}

function Profit({ history: { summary, points } }: { history: PublicPlHistory }) {
  const rs = useRs();
  // Amount and chart take their colour from the summary, not from the last point.
  const { line } = lookOf(summary.amount);
  // The percentage is compared with null rather than tested for truth, so a pct of 0 still gets
  // its badge, +0.0%.
  return (
    <>
      <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="space2">
        <Text variant="heroValue" color={line} fontVariant={['tabular-nums']} flexShrink={1}>
          {formatSignedRupee(summary.amount).text}
        </Text>
        {summary.pct !== null && <Percent pct={summary.pct} amount={summary.amount} />}
      </Box>
      <Sparkline points={points} color={line} height={rs(72)} smooth />
    </>
  );
}

function Percent({ pct, amount }: { pct: number; amount: number }) {
  // Text and border follow the sign of pct; the ground follows that of amount, as in Verdict.
  const { ink, line } = lookOf(pct);
  // The sign is written by hand with a true minus, and abs keeps toFixed from adding a hyphen: a
  // pct of -12.5 gives −12.5%, and 3.04 gives +3.0%.
  return (
    <Box
      paddingHorizontal="space2"
      paddingVertical="space1"
      borderRadius="full"
      borderWidth={1}
      borderColor={line}
      backgroundColor={lookOf(amount).fill}
    >
      <Text variant="captionStrong" color={ink} fontVariant={['tabular-nums']}>
        {`${pct >= 0 ? '+' : '−'}${Math.abs(pct).toFixed(1)}%`}
      </Text>
    </Box>
  );
}

/** `value` is null while it is not known. */
function StatTile({ icon, label, value }: { icon: IconName; label: string; value: string | null }) {
  // Three tiles share one row, so a figure may shrink to 0.7 of its size and a label to 0.8 before
  // they are cut.
  const rs = useRs();
  return (
    <Box flex={1} minWidth={0} gap="space1" padding="space2" borderRadius="md" backgroundColor="surfaceInput">
      <Icon name={icon} size={rs(16)} color="brand600" />
      <Text variant="meta" {...LETTER_ROOM} numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.8}>
        {label}
      </Text>
      <Text
        variant="bodyStrong"
        fontVariant={['tabular-nums']}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.7}
      >
        {value ?? NO_FIGURE}
      </Text>
    </Box>
  );
}
