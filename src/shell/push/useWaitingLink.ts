import { useSegments, useUnstableGlobalHref } from 'expo-router';
import { useEffect, useReducer } from 'react';

import { useStableCallback } from '@/core/useStableCallback';
import { useIsAuthenticated, usePinSetupPending } from '@/core/store/auth';
import { openScreen } from '@/navigation/openScreen';

import { consumePendingDeepLink, peekPendingDeepLink, setPendingDeepLink } from '../pendingDeepLink';

/** What sends a visitor to the sign-in. */
const PERSONAL_AREAS = ['(tabs)', 'fantasy', 'kyc', 'order', 'profile', 'referral-claim', 'transactions'];

/**
 * Leads to the screen of a link or message once nothing stands in the way: signing in, or setting a PIN. Returns what
 * to call after a link was put into its slot.
 */
export function useWaitingLink(): () => void {
  const isAuthenticated = useIsAuthenticated();
  const isSettingPin = usePinSetupPending();
  const [root] = useSegments() as string[];
  const here = useUnstableGlobalHref();
  const [linkNo, openLink] = useReducer((no: number) => no + 1, 0);

  // "/" and the sign-in screens lead on by themselves, and would take the opened screen with them.
  const isInside = root !== undefined && root !== '(auth)';
  const mayOpen = isAuthenticated && !isSettingPin && isInside;
  useEffect(() => {
    const href = mayOpen ? consumePendingDeepLink() : null;
    if (href) openScreen(href);
  }, [mayOpen, linkNo]);

  const comeBackHere = useStableCallback(() => {
    if (isInside && here !== '/' && !peekPendingDeepLink()) setPendingDeepLink(here);
  });
  // Whoever has no PIN yet is taken away from the screen that the link has just opened.
  useEffect(() => {
    if (isSettingPin) comeBackHere();
  }, [isSettingPin, comeBackHere]);

  const onArrival = useStableCallback(() => {
    if (!isAuthenticated && PERSONAL_AREAS.includes(root ?? '')) comeBackHere();
  });
  // At a sign-out nobody arrives: the address stays.
  useEffect(() => onArrival(), [here, onArrival]);

  return openLink;
}
