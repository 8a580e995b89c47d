/*
 * Counts down to a moment given in epoch milliseconds and shows what is left in four cells. The
 * hook holds the current time in state and renews it about once a second; countdownParts turns the
 * difference into whole units, and the component pairs each with its translated name. The ticking
 * ends once the moment is reached, and the cells then stay at zero.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { Box, Text } from '@/ui/primitives';

const SECOND = 1000;

export function countdownParts(targetMs: number, nowMs: number) {
  // Rounded down, and never below zero once the moment has passed. With 273,906 seconds left, days
  // are 3, hours 76 % 24 = 4, minutes 4565 % 60 = 5 and seconds 6.
  const seconds = Math.max(0, Math.floor((targetMs - nowMs) / SECOND));
  return {
    days: Math.floor(seconds / 86_400),
    hours: Math.floor(seconds / 3600) % 24,
    mins: Math.floor(seconds / 60) % 60,
    secs: seconds % 60,
  };
}

function useCountdown(targetMs: number) {
  const [nowMs, setNowMs] = useState(Date.now);
  const isOver = nowMs >= targetMs;
  useEffect(() => {
    if (isOver) return undefined;
    // The effect depends on isOver and not on nowMs, so one interval serves the whole countdown
    // instead of being rebuilt at each tick.
    const timer = setInterval(() => setNowMs(Date.now()), SECOND);
    return () => clearInterval(timer);
  }, [isOver]);
  return countdownParts(targetMs, nowMs);
}

/** Days, hours, minutes and seconds, each in a cell. */
export function LoginPopupCountdown({ targetMs, label }: { targetMs: number; label: string | null }) {
  const { t } = useTranslation();
  const { days, hours, mins, secs } = useCountdown(targetMs);
  const cells = [
    [days, t('common.countdownDays')],
    [hours, t('common.countdownHours')],
    [mins, t('common.countdownMins')],
    [secs, t('common.countdownSecs')],
  ] as const;
  // Without the seconds: a reader would never come to the end.
  const spoken = cells.slice(0, 3).map(([value, unit]) => `${value} ${unit}`);
  return (
    <Box
      accessible
      role="timer"
      aria-label={[label, ...spoken].join(' ').trim()}
      gap="space2"
      alignSelf="stretch"
    >
      {label !== null && (
        <Text variant="micro" textAlign="center">
          {label.toUpperCase()}
        </Text>
      )}
      <Box flexDirection="row" gap="space2">
        {cells.map(([value, unit]) => (
          <Box
            key={unit}
            flex={1}
            alignItems="center"
            paddingVertical="space2"
            borderRadius="md"
            backgroundColor="surfaceInput"
          >
            <Text variant="h3" fontVariant={['tabular-nums']}>
              {String(value).padStart(2, '0')}
            </Text>
            <Text variant="caption">{unit}</Text>
          </Box>
        ))}
      </Box>
    </Box>
  );
}
