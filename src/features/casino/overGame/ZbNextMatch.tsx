/*
 * Shows a match that has not begun, either as a large card or as a single line. Both take their
 * texts from useMatchTimes, which keeps its own server-based time and renews it on a timer, so the
 * time to the start goes down without new data from the parent. Each mounted card or line runs a
 * timer of its own.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { getServerNowMs } from '@/core/serversTime';
import { Box, Text } from '@/ui/primitives';

import { zbStartsIn } from './lobbyRow';
import type { UpcomingMatch } from './zorbatDocument';

/**
 * The time left can lag by up to half a minute, which is why it suits a start time but not a
 * betting clock.
 */
const TICK_MS = 30_000;

function useMatchTimes({ startsAt, formatLabel, competition }: UpcomingMatch) {
  const { t, i18n } = useTranslation();
  // The function itself is passed, not its result, so React calls it for the first render only.
  const [nowMs, setNowMs] = useState(getServerNowMs);
  useEffect(() => {
    const timer = setInterval(() => setNowMs(getServerNowMs()), TICK_MS);
    // Without this the timer would go on setting state after the card or line is gone.
    return () => clearInterval(timer);
  }, []);
  // An empty result switches both the long and the short text to "starting soon".
  const time = zbStartsIn(startsAt, nowMs);
  // Expects a bare language code: 'hi' becomes 'hi-IN'. No time zone is given, so the start is
  // told in the device's own.
  const starts = new Date(startsAt).toLocaleString(`${i18n.language}-IN`, {
    weekday: 'short',
    day: 'numeric',
    month: 'short',
    hour: 'numeric',
    minute: '2-digit',
  });
  return {
    starts,
    kind: [formatLabel, competition].filter(Boolean).join(' · '),
    startsIn: time ? t('casino.zbStartsIn', { time }) : t('casino.zbStartingSoon'),
    startsInShort: time ? t('casino.zbStartsInShort', { time }) : t('casino.zbStartingSoon'),
  };
}

const GoldPill = ({ children }: { children: string }) => (
  <Box paddingHorizontal="space3" paddingVertical="space1" borderRadius="full" backgroundColor="diceGold">
    <Text variant="diceSmall" color="diceOnGold">
      {children}
    </Text>
  </Box>
);

/** Stands where no match is live. */
export function ZbNextMatchCard({ match }: { match: UpcomingMatch }) {
  const { t } = useTranslation();
  const { starts, kind, startsIn } = useMatchTimes(match);
  const team = (name: string) => (
    <Text variant="diceClock" numberOfLines={1} adjustsFontSizeToFit flexShrink={1}>
      {name}
    </Text>
  );
  return (
    <Box alignItems="center" gap="space3" padding="space5" borderRadius="xl" backgroundColor="diceHeroDeep">
      <Text variant="diceOverline">{t('casino.zbNextTitle')}</Text>
      <Box flexDirection="row" alignItems="center" gap="space3">
        {team(match.teamA)}
        <Text variant="diceLabel" color="diceHeroLabel">
          {t('casino.zbVs')}
        </Text>
        {team(match.teamB)}
      </Box>
      <Text variant="diceBody" color="diceHeroLabel" textAlign="center">
        {[kind, starts].filter(Boolean).join('\n')}
      </Text>
      <GoldPill>{startsIn}</GoldPill>
      <Text variant="diceBody" color="diceHeroLabel" textAlign="center">
        {t('casino.zbNextBody')}
      </Text>
    </Box>
  );
}

/**
 * The list turns the overline off because its section title already says what the lines are.
 */
export function ZbUpNextLine({ match, overline = true }: { match: UpcomingMatch; overline?: boolean }) {
  const { t } = useTranslation();
  const { starts, startsInShort } = useMatchTimes(match);
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space3"
      padding="space4"
      borderRadius="xl"
      backgroundColor="diceCard"
    >
      <Box flex={1}>
        {overline && <Text variant="diceMicro">{t('casino.zbUpNext')}</Text>}
        <Text variant="diceHeading">{`${match.teamA} ${t('casino.zbVs')} ${match.teamB}`}</Text>
        <Text variant="diceBody">{[match.formatLabel, starts].filter(Boolean).join(' · ')}</Text>
      </Box>
      <GoldPill>{startsInShort}</GoldPill>
    </Box>
  );
}
