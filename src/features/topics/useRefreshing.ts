import { useState } from 'react';

/** A pull to refresh that lasts until its requests are over, however they end. */
export function useRefreshing(refetch: () => Promise<unknown>) {
  const [refreshing, setRefreshing] = useState(false);
  const refresh = () => {
    setRefreshing(true);
    const end = () => setRefreshing(false);
    refetch().then(end, end);
  };
  return { refreshing, refresh };
}
