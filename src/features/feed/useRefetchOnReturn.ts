import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useRefreshOnReturn } from '@/navigation/useRefreshOnReturn';

interface Answer {
  /** Of the last success; none before the first. */
  fulfilledTimeStamp?: number;
  refetch: () => unknown;
}

/**
 * Asks again when the user comes back to a screen whose answer has grown old, from another one or from another app:
 * markets that closed meanwhile would stand there as if they were open.
 */
export function useRefetchOnReturn({ fulfilledTimeStamp = 0, refetch }: Answer, staleMs: number) {
  useRefreshOnReturn(() => {
    if (Date.now() - fulfilledTimeStamp > staleMs) refetch();
  }, useOptionalIsFocused());
}
