import { leaveToSignIn } from '@/auth/leaveToSignIn';
import { signOut } from '@/auth/sessionOperations';
import { useAppDispatch } from '@/core/store';
import { tellChange } from '@/ui/doubleTap';

/** Signs out, and only then leads to the sign-in screen, which sends a signed-in user straight back. */
export function useLogOut() {
  const dispatch = useAppDispatch();
  return async () => {
    await dispatch(signOut());
    tellChange(); // "Use another account" comes up there
    leaveToSignIn();
  };
}
