import { useState } from 'react';

import { endQuiet } from '@/core/quietRequests';

/** For pull to refresh: its spinner turns while the user's own refresh runs, and for no other. */
export function useUserRefresh(busy: boolean, refresh: () => void) {
  const [pulled, setPulled] = useState(false);
  const [wasBusy, setWasBusy] = useState(busy);
  if (busy !== wasBusy) {
    setWasBusy(busy);
    if (!busy) setPulled(false);
  }
  return {
    refreshing: pulled && busy,
    onRefresh: () => {
      setPulled(true);
      refresh();
      endQuiet();
    },
  };
}
