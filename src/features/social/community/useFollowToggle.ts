import { useEffect, useRef, useState } from 'react';

import { useFollowProfile } from '@/api/usePublicProfiles';
import { useToast } from '@/core/show';

const SLOW_MS = 700;
const DOUBLE_TAP_MS = 400;

/** Whether something has been under way for so long that the user should see it. */
function useIsSlow(isPending: boolean): boolean {
  const [isSlow, setIsSlow] = useState(false);
  useEffect(() => {
    if (!isPending) return undefined;
    const timer = setTimeout(() => setIsSlow(true), SLOW_MS);
    return () => {
      clearTimeout(timer);
      setIsSlow(false);
    };
  }, [isPending]);
  return isSlow;
}

interface Followed {
  userNo: string;
  isFollowing: boolean;
}

/** For a Follow button: `isFollowing` turns with the press, and back when the server refuses. */
export function useFollowToggle({ userNo, isFollowing }: Followed) {
  const toast = useToast();
  const { isPending, mutateAsync } = useFollowProfile(userNo);
  const pressedMs = useRef(0);
  return {
    /** A spinner would hide at once what the press has just turned. */
    loading: useIsSlow(isPending),
    onPress: () => {
      // The second half of a double tap would take back what the first has just done.
      if (Date.now() - pressedMs.current < DOUBLE_TAP_MS) return;
      pressedMs.current = Date.now();
      mutateAsync(!isFollowing).catch((error: unknown) => toast.show(error, 'error'));
    },
  };
}
