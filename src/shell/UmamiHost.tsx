/*
 * Reports page visits and the user's identity to analytics, in two effects that don't wait for
 * each other.
 */
import { usePathname } from 'expo-router';
import { useEffect, useRef } from 'react';

import {
  clearIdentity,
  identifyUser,
  trackAppEvent,
  trackMetaRegistration,
  trackVisit,
} from '@/api/analytics';
import { meProfileUserNo } from '@/api/meProfileUserNo';
import { useMeProfile } from '@/api/useMeProfile';
import { provideSessionServices } from '@/auth/sessionServices';

// Done on import, so session code has its trackers before this host first mounts.
provideSessionServices({ trackEvent: trackAppEvent, trackRegistration: trackMetaRegistration });

/** Tells the analytics client which page is open, and whose it is. */
export function UmamiHost() {
  const path = usePathname() || '/';
  const previousPath = useRef('/');
  useEffect(() => {
    trackVisit(path, previousPath.current);
    previousPath.current = path;
  }, [path]);

  const userNo = meProfileUserNo(useMeProfile().profile);
  const identified = useRef<string | null>(null);
  useEffect(() => {
    // Starts at null, so a launch without a user number clears nothing. Going from 'USR7' to null
    // clears the identity; another number replaces it.
    if (userNo === identified.current) return;
    identified.current = userNo;
    if (userNo) identifyUser(userNo);
    else clearIdentity();
  }, [userNo]);

  return null;
}
