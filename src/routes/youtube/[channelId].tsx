import { Redirect, useLocalSearchParams } from 'expo-router';

import { YouTubeChannelScreen } from '@/features/topics/youtube/YouTubeChannelScreen';

/** A parameter that is written several times counts by its first value. */
export default function YouTubeChannelRoute() {
  const { channelId } = useLocalSearchParams<{ channelId: string | string[] }>();
  const id = Array.isArray(channelId) ? channelId[0] : channelId;
  if (!id) return <Redirect href="/(tabs)" />;
  return <YouTubeChannelScreen key={id} channelId={id} />;
}
