import { unwrapRtkError } from '@/api/adapters';
import { type EventMetadataEntry, useGetEventMetadataQuery } from '@/api/events';

const NONE: EventMetadataEntry[] = [];

/** What only one type of event has to say, for all events of the type. */
export function useEventMetadata(eventType: string | undefined, enabled = true) {
  const type = eventType?.trim() ?? '';
  const skip = !enabled || !type;
  const { currentData, isFetching, error, refetch } = useGetEventMetadataQuery(type, { skip });
  return {
    data: currentData?.data ?? NONE,
    loading: isFetching,
    error: unwrapRtkError(error),
    refetch: () => {
      if (!skip) void refetch();
    },
  };
}
