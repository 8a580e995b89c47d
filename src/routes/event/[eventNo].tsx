/*
 * Opens an event by its number, or goes to the tabs when there is none.
 */
import { Redirect, useLocalSearchParams } from 'expo-router';

import { EventDetailScreen } from '@/features/event/EventDetailScreen';

export default function EventRoute() {
  const params = useLocalSearchParams<{ eventNo: string | string[] }>();
  const eventNo = Array.isArray(params.eventNo) ? params.eventNo[0] : params.eventNo;
  if (!eventNo) return <Redirect href="/(tabs)" />;
  // The key gives another event a fresh screen, without the last one's state.
  return <EventDetailScreen key={eventNo} eventNo={eventNo} />;
}
