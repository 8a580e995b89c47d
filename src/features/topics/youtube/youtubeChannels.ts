/*
 * Reads the YouTube channels, as a list or one by its id, from the public endpoints of sportsApi.
 * Both hooks poll every five minutes and pass the same one-minute limit to useRefetchOnReturn.
 */
import { skipToken } from '@reduxjs/toolkit/query';

import { sportsApi, type YoutubeChannel } from '@/api/sports';
import { usePublicRead } from '@/api/useSignedInRead';
import { useRefetchOnReturn } from '@/features/feed/useRefetchOnReturn';

const POLL_MS = 300_000;
const STALE_MS = 60_000;
/**
 * RTK Query takes the polling interval in milliseconds but refetchOnMountOrArgChange in seconds,
 * hence 60 here.
 */
const POLLED = { pollingInterval: POLL_MS, refetchOnMountOrArgChange: STALE_MS / 1000 };
/**
 * One shared array, because useUpdatedAgo sets its state anew whenever it is handed another one.
 */
const NO_CHANNELS: YoutubeChannel[] = [];

export function useYoutubeChannels(enabled: boolean) {
  const endpoint = sportsApi.endpoints.getYoutubeChannels;
  const read = usePublicRead(endpoint, enabled ? undefined : skipToken, POLLED);
  useRefetchOnReturn(read, STALE_MS);
  const { data = NO_CHANNELS, loading, error, refetch } = read;
  return { channels: data, loading, error, refetch };
}

export function useYoutubeChannel(channelId: string) {
  const read = usePublicRead(sportsApi.endpoints.getYoutubeChannel, channelId, POLLED);
  useRefetchOnReturn(read, STALE_MS);
  const { data, loading, error, refetch } = read;
  // Who comes from the list of channels sees the name at once.
  const { listed } = sportsApi.endpoints.getYoutubeChannels.useQueryState(undefined, {
    selectFromResult: ({ currentData }) => ({
      listed: currentData?.find((channel) => channel.channelId === channelId),
    }),
  });
  // The channel's own answer wins over the list's entry; null means that neither has it yet.
  return { channel: data ?? listed ?? null, loading, error, refetch };
}
