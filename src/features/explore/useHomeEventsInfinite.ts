/*
 * Loads the endless event list for the home surface, with a refetch that gives its caller no
 * promise.
 */
import { useEventsInfinite } from '@/features/feed/useEventsInfinite';

interface Options {
  enabled: boolean;
  /** Slugs, joined by commas. */
  tag?: string;
  sort?: string;
}

export function useHomeEventsInfinite(options: Options) {
  const { refetch, ...list } = useEventsInfinite({ surface: 'home', ...options });
  return { ...list, refetch: () => void refetch() };
}
