import { Redirect, useLocalSearchParams } from 'expo-router';

import { TopicScreen } from '@/features/topics/TopicScreen';

/** A parameter that is written several times counts by its first value. */
const first = (value: string | string[] | undefined) => (Array.isArray(value) ? value[0] : value);

export default function TopicRoute() {
  const params = useLocalSearchParams<Record<string, string | string[]>>();
  const slug = first(params.slug);
  if (!slug) return <Redirect href="/(tabs)" />;
  return <TopicScreen key={slug} slug={slug} eventType={first(params.eventType)} />;
}
