import { router } from 'expo-router';

/** After a sign-out. The screens below go too, or the next user would come back to what the last one had typed there. */
export function leaveToSignIn(): void {
  if (router.canDismiss()) router.dismissAll();
  router.replace('/(auth)/phone');
}
