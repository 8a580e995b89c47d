/*
 * Draws nothing itself: it turns the number into the app's own event link and redirects there.
 */
import { Redirect, useLocalSearchParams } from 'expo-router';

import { eventHref } from '@/navigation/links';

/** Published links name an event so. */
export default function EventsEventRoute() {
  const { eventNo } = useLocalSearchParams<{ eventNo: string | string[] }>();
  return <Redirect href={eventHref(String(eventNo))} />;
}
