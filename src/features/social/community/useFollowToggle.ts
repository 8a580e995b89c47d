import { useEffect, useState } from 'react';

import { useFollowProfile } from '@/api/usePublicProfiles';
import { useToast } from '@/core/show';
import { tellTurn } from '@/ui/doubleTap';

const SLOW_MS = 700;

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
  return {
    /** A spinner would hide at once what the press has just turned. */
    loading: useIsSlow(isPending),
    onPress: () => {
      tellTurn();
      mutateAsync(!isFollowing).catch((error: unknown) => toast.show(error, 'error'));
    },
  };
}
