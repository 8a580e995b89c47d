import { useEffect, useState } from 'react';

import type { YoutubeChannel } from '@/api/sports';

import { updatedAgo } from './youtubeFormats';

const MINUTE_MS = 60_000;

const ageOf = (channels: readonly YoutubeChannel[]) => ({
  channels,
  updated: updatedAgo(channels.map(({ statsUpdatedAt }) => statsUpdatedAt)),
});

/** How old the channels' figures are, by the minute: they may stay the same for long. */
export function useUpdatedAgo(channels: readonly YoutubeChannel[]) {
  const [held, setHeld] = useState(() => ageOf(channels));
  if (held.channels !== channels) setHeld(ageOf(channels));
  useEffect(() => {
    const timer = setInterval(() => setHeld(ageOf(channels)), MINUTE_MS);
    return () => clearInterval(timer);
  }, [channels]);
  return held.updated;
}
