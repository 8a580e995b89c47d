/*
 * Draws one contest as a card with its prize pool, fill bar, key figures and a fee button. Taps on
 * the prize pool, the bar or the figures open the contest, while the fee joins it. Join decides
 * whether the fee can be pressed, from the caller's verdict, the contest's own lock time and the
 * user's entry limit. The row holds no data of its own and reports taps by callback.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useDeadlinePassed } from '@/core/useDeadlinePassed';
import { NO_FIGURE } from '@/market/money';
import { useRs } from '@/theme/theme';
import { Reach } from '@/ui/buttons/Reach';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { type FantasyContest, fantasyFillRatio, formatFantasyMinor, type Minor } from '../data/contests';
import { atEntryCap } from '../data/entries';
import { FantasyStat } from '../kit/FantasyStat';
import { pressedStyle } from '../kit/pressedStyle';

interface Props {
  contest: FantasyContest;
  /** How many entries the user has in it. */
  joined: number;
  /**
   * The caller's verdict alone; Join still withholds the button once the contest has locked or the
   * user has reached the limit.
   */
  joinable: boolean;
  /**
   * Pass the same functions from render to render, here and for onJoin, or the memo redraws each
   * row every time.
   */
  onOpen: (contestNo: string) => void;
  onJoin: (contest: FantasyContest) => void;
}

/**
 * Typed as a tuple to keep the literal without making it readonly, and shared so that renders
 * don't create new arrays.
 */
const TABULAR: ['tabular-nums'] = ['tabular-nums'];

/**
 * Folds undefined into null, so both give the placeholder. Zero is a real amount and is still
 * formatted.
 */
const moneyOf = (minor: Minor) => ((minor ?? null) === null ? NO_FIGURE : formatFantasyMinor(minor));

/** One contest of a match: what there is to win, what it costs, and how full it is. */
export const FantasyContestRow = memo(function FantasyContestRow(props: Props) {
  const { contest, onOpen } = props;
  const { t } = useTranslation();
  const rs = useRs();
  const { max, capacity, spotsLeft, maxEntriesPerUser, flexible } = contest;
  const open = () => onOpen(contest.contestNo);

  // The pressable areas lie beside the fee, not around it, so a tap on the fee can't open the
  // contest as well. Only the first is a tab stop; the other two do the same and would just repeat
  // it for keyboard users. The fill ratio is a fraction, so 0.6 makes the bar 60% wide. An entry
  // limit of null or 0 hides its figure, while a winner count is hidden only when undefined.
  return (
    <Box backgroundColor="surfaceCard">
      <Box padding="space3" style={{ gap: rs(10) }}>
        <Box flexDirection="row" alignItems="flex-end" gap="space3">
          <Pressable role="button" onPress={open} style={(state) => [{ flex: 1 }, pressedStyle(state)]}>
            <Text variant="caption" color="textSecondary" {...LETTER_ROOM} numberOfLines={1}>
              {t('fantasy.prizePoolLabel')}
            </Text>
            <Text variant="h2" numberOfLines={1} adjustsFontSizeToFit fontVariant={TABULAR}>
              {moneyOf(max?.prizePoolMinor)}
            </Text>
          </Pressable>
          <Join {...props} />
        </Box>
        <Pressable tabIndex={-1} onPress={open} style={pressedStyle}>
          <Box height={rs(4)} borderRadius="full" overflow="hidden" backgroundColor="surfaceInput">
            <Box
              height="100%"
              borderRadius="full"
              backgroundColor="brand500"
              style={{ width: `${fantasyFillRatio(contest) * 100}%` }}
            />
          </Box>
          <Box flexDirection="row" justifyContent="space-between" gap="space2" style={{ marginTop: rs(6) }}>
            <Text variant="captionStrong" color="brand500" {...LETTER_ROOM} fontVariant={TABULAR}>
              {t('fantasy.spotsLeft', { left: spotsLeft })}
            </Text>
            <Text variant="caption" color="textSecondary" {...LETTER_ROOM} fontVariant={TABULAR}>
              {t('fantasy.spotsTotal', { count: capacity })}
            </Text>
          </Box>
        </Pressable>
      </Box>
      <Pressable tabIndex={-1} onPress={open} style={pressedStyle}>
        <Box
          flexDirection="row"
          flexWrap="wrap"
          alignItems="center"
          paddingHorizontal="space3"
          paddingVertical="space2"
          backgroundColor="surfaceInput"
          style={{ columnGap: rs(8), rowGap: rs(6) }} // so that all four mostly share one line
        >
          <FantasyStat icon="award" label={moneyOf(max?.firstPrizeMinor)} />
          {Boolean(maxEntriesPerUser) && (
            <FantasyStat icon="users" label={t('fantasy.uptoEntries', { count: maxEntriesPerUser ?? 0 })} />
          )}
          {max?.winnerCount !== undefined && (
            <FantasyStat icon="trophy" label={t('fantasy.winnersShort', { count: max.winnerCount })} />
          )}
          <Box flexGrow={1} alignItems="flex-end">
            {flexible ? (
              <FantasyStat icon="coins" label={t('fantasy.flexible')} strong />
            ) : (
              <FantasyStat icon="shield" label={t('fantasy.guaranteed')} strong />
            )}
          </Box>
        </Box>
      </Pressable>
    </Box>
  );
});

/** The fee, which joins as long as that is possible. */
function Join({ contest, joined, joinable, onJoin }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // A contest may close before its match does.
  const isClosed = useDeadlinePassed(contest.lineupLockAt);
  const { maxEntriesPerUser: limit } = contest;
  const isFullOfMine = atEntryCap(limit, joined);
  // With a limit of 3, two entries read "2/3", while three drop the count because the pill then
  // shows a tick. Without a limit there is nothing to count against, so nine entries still show
  // the entry fee caption.
  const counts = joined > 0 && Boolean(limit) && !isFullOfMine;
  const fee = moneyOf(contest.entryFeeMinor);
  // All three must hold. The lock time can turn this false while the row is on screen, and the
  // button then becomes plain text.
  const canPay = joinable && !isClosed && !isFullOfMine;
  // Built once for both outcomes, so the pill keeps its shape when it stops being a button. At the
  // user's limit it says "joined" with a tick; when joining is closed for another reason it still
  // shows the fee, in grey.
  const pill = (
    <Box
      minHeight={rs(32)}
      flexDirection="row"
      alignItems="center"
      justifyContent="center"
      gap="space1"
      paddingHorizontal="space4"
      borderRadius="md"
      backgroundColor={canPay ? 'brand600' : 'surfaceInput'}
    >
      {isFullOfMine && <Icon name="check" size={rs(14)} stroke={2.5} color="yes700" />}
      <Text
        variant="labelStrong"
        color={canPay ? 'textOnBrand' : 'textSecondary'}
        {...LETTER_ROOM}
        fontVariant={TABULAR}
      >
        {isFullOfMine ? t('fantasy.teamJoined') : fee}
      </Text>
    </Box>
  );
  // Only a payable fee gets the button and its spoken label; otherwise the bare pill takes no
  // taps. The pill is just 32 high before scaling, so hitSlop widens the area that reacts.
  return (
    <Box alignItems="flex-end" gap="space1">
      <Text variant="caption" color="textSecondary" {...LETTER_ROOM} fontVariant={TABULAR}>
        {counts ? `${joined}/${limit} ${t('fantasy.teamJoined')}` : t('fantasy.entryFeeLabel')}
      </Text>
      {canPay ? (
        <Pressable
          role="button"
          aria-label={t('fantasy.joinFee', { fee })}
          hitSlop={8}
          onPress={() => onJoin(contest)}
          style={pressedStyle}
        >
          <Reach />
          {pill}
        </Pressable>
      ) : (
        pill
      )}
    </Box>
  );
}
