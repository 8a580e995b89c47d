/*
 * Draws a small pill with the time of day, and a red dot and label in front of it while the event
 * is live. The time is state of a hook whose timer runs only while the pill is seen; the parent
 * decides both flags.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useYoutubeCardPalette } from '@/features/topics/youtube/useYoutubeCardPalette';
import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

/**
 * The text shows minutes only, so this keeps it at most about half a minute behind.
 */
const CLOCK_REFRESH_MS = 30_000;

/** 09:05 */
function timeOfDay(): string {
  const now = new Date();
  return [now.getHours(), now.getMinutes()].map((part) => String(part).padStart(2, '0')).join(':');
}

/**
 * Returns the time last told. While isSeen is false no timer runs and the text stands still.
 */
function useClock(isSeen: boolean): string {
  const [time, setTime] = useState(timeOfDay);
  useEffect(() => {
    if (!isSeen) return undefined;
    const tell = () => setTime(timeOfDay());
    tell(); // it stood still while nobody looked
    const timer = setInterval(tell, CLOCK_REFRESH_MS);
    // Runs when isSeen changes and on unmount, so two timers are never alive at once.
    return () => clearInterval(timer);
  }, [isSeen]);
  return time;
}

/** On the middle of its parent's upper edge: the time, and whether the event is on. */
export function LiveNotch({ isLive, isSeen }: { isLive: boolean; isSeen: boolean }) {
  const { t } = useTranslation();
  const rs = useRs();
  const { border } = useYoutubeCardPalette();
  const time = useClock(isSeen);
  // The shift by half of the pill's own height centres it on the edge, however tall its text makes
  // it.
  return (
    <Box
      position="absolute"
      top={0}
      alignSelf="center"
      flexDirection="row"
      alignItems="center"
      paddingHorizontal="space3"
      paddingVertical="space1"
      borderRadius="full"
      borderWidth={1}
      backgroundColor="surfacePage"
      style={{ gap: rs(6), borderColor: border, transform: [{ translateY: '-50%' }] }}
    >
      {isLive && (
        <>
          <Box width={rs(7)} height={rs(7)} borderRadius="full" backgroundColor="no500" />
          <Text variant="caption" color="no500" {...LETTER_ROOM} numberOfLines={1}>
            {t('youtube.live')}
          </Text>
          <Text variant="caption">·</Text>
        </>
      )}
      <Text variant="caption" fontVariant={['tabular-nums']}>
        {time}
      </Text>
    </Box>
  );
}
