/*
 * Draws the card that introduces a leaderboard: its title, status, prize pool and prizes by rank.
 * The data comes down from the board as props, and just two things are kept as state: the current
 * time for the countdown, and whether the prizes are folded out. The countdown is mounted only for
 * a live board, so its timer doesn't run for the others.
 */
import type { TFunction } from 'i18next';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { Box, Card, Icon, Text } from '@/ui/primitives';

import { formatFantasyMinor } from '../data/contests';
import { type FantasyInvestmentLeaderboard, tierRankLabel, timeLeft } from '../data/investmentLeaderboards';
import { StatusChip } from './StatusChip';

/** What a leaderboard is about: who takes part, until when, and for how much. */
export function HeaderCard({ board }: { board: FantasyInvestmentLeaderboard }) {
  const { t } = useTranslation();
  const { title, tournamentName, totalPrizePoolMinor, status, endsAt, prizeTiers } = board;
  // A board without a tournament name gets the text for all tournaments instead.
  return (
    <Card gap="space3">
      <Box flexDirection="row" alignItems="flex-start" gap="space3">
        <Box flex={1} minWidth={0}>
          <Text variant="bodyStrong">{title}</Text>
          <Text variant="caption">{tournamentName ?? t('fantasy.lbAllTournaments')}</Text>
        </Box>
        <StatusChip board={board} />
      </Box>
      <Box flexDirection="row" alignItems="flex-end" justifyContent="space-between" gap="space3">
        <Box flexShrink={1}>
          <Text variant="caption">{t('fantasy.lbPrizePool')}</Text>
          <Text variant="h1" fontVariant={['tabular-nums']} numberOfLines={1} adjustsFontSizeToFit>
            {formatFantasyMinor(totalPrizePoolMinor)}
          </Text>
        </Box>
        {status === 'live' && <TimeLeft endsAt={endsAt} />}
      </Box>
      <PrizeBreakup tiers={prizeTiers} />
      <Text variant="caption">{t('fantasy.lbHowItWorks')}</Text>
    </Card>
  );
}

const MINUTE_MS = 60_000;

/**
 * Keeps the time in state because nothing else would make the text change while the screen stays
 * open. The remaining time is worked out anew on each render, so a changed endsAt shows without a
 * new timer.
 */
function TimeLeft({ endsAt }: { endsAt: string }) {
  const { t } = useTranslation();
  const rs = useRs();
  // Date.now is handed over uncalled, so React calls it once, for the first render.
  const [nowMs, setNowMs] = useState(Date.now);
  // Ticks once a minute, so the text can lag by up to that long. The cleanup stops the timer when
  // the card goes or the board is no longer live.
  useEffect(() => {
    const timer = setInterval(() => setNowMs(Date.now()), MINUTE_MS);
    return () => clearInterval(timer);
  }, []);
  return (
    <Box flexDirection="row" alignItems="center" gap="space1" flexShrink={0} paddingBottom="space1">
      <Icon name="clock" size={rs(14)} color="textSecondary" />
      <Text variant="captionStrong" color="textSecondary" fontVariant={['tabular-nums']}>
        {timeLeftText(timeLeft(endsAt, nowMs), t)}
      </Text>
    </Box>
  );
}

/**
 * Nothing left gives the "ending now" text. Otherwise the object holds either days or hours, and
 * the key it has picks the text: { days: 2 } reads as days with a count of 2.
 */
function timeLeftText(left: ReturnType<typeof timeLeft>, t: TFunction): string {
  if (!left) return t('fantasy.lbEndingNow');
  return 'days' in left
    ? t('fantasy.lbEndsInDays', { count: left.days })
    : t('fantasy.lbEndsInHours', { count: left.hours });
}

/**
 * Starts closed and draws the tiers only while open. The rank label is also each tier's key, so no
 * two tiers of a board may share a label.
 */
function PrizeBreakup({ tiers }: { tiers: FantasyInvestmentLeaderboard['prizeTiers'] }) {
  const { t } = useTranslation();
  const rs = useRs();
  const [open, setOpen] = useState(false);
  return (
    <Box borderTopWidth={1} borderBottomWidth={1} borderColor="borderDefault">
      <Pressable role="button" aria-expanded={open} onPress={() => setOpen(!open)}>
        <Box flexDirection="row" alignItems="center" justifyContent="space-between" minHeight={rs(44)}>
          <Text variant="labelStrong">{t('fantasy.lbPrizeBreakup')}</Text>
          <Icon name={open ? 'chevUp' : 'chevDown'} size={rs(18)} color="textSecondary" />
        </Box>
      </Pressable>
      {open && (
        <Box gap="space2" paddingBottom="space3">
          {tiers.map((tier) => (
            <Box key={tierRankLabel(tier)} flexDirection="row" justifyContent="space-between">
              <Text variant="label" fontVariant={['tabular-nums']}>
                {tierRankLabel(tier)}
              </Text>
              <Text variant="labelStrong" fontVariant={['tabular-nums']}>
                {formatFantasyMinor(tier.amountMinor)}
              </Text>
            </Box>
          ))}
        </Box>
      )}
    </Box>
  );
}
