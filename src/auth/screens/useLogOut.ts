import { useAppDispatch } from '@/core/store';

import { leaveToSignIn } from '../leaveToSignIn';
import { signOut } from '../sessionOperations';

/** Signs out, and only then leads to the sign-in screen, which sends a signed-in user straight back. */
export function useLogOut() {
  const dispatch = useAppDispatch();
  return async () => {
    await dispatch(signOut());
    leaveToSignIn();
  };
}
