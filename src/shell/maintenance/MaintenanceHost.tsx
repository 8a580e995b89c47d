/*
 * Chooses what covers the app from the gate, the session and one local flag: nothing while the
 * gate is open, the banner while a tester signs in, else the whole maintenance screen. Its hook
 * also runs the checks that move the gate, so it must stay mounted even while it draws nothing.
 */
import { useState } from 'react';

import { useMaintenanceGate } from '@/core/maintenanceGate';
import { useIsAuthenticated } from '@/core/store/auth';
import { SIGN_IN_HREF } from '@/navigation/links';
import { openScreen } from '@/navigation/openScreen';

import { useMaintenanceCheck } from './maintenanceCheck';
import { MaintenanceScreen } from './MaintenanceScreen';
import { TesterSignInBanner } from './TesterSignInBanner';

/** Covers the app during maintenance. Testers may sign in all the same; the server then lets their accounts through. */
export function MaintenanceHost() {
  const { active, notice } = useMaintenanceGate();
  const { check, checking } = useMaintenanceCheck();
  const isAuthenticated = useIsAuthenticated();
  const [isTester, setIsTester] = useState(false);
  // Set while rendering, so React draws again at once. The next closing then begins with the
  // screen, not with a leftover banner.
  if (isTester && (!active || isAuthenticated)) setIsTester(false);

  const signInAsTester = () => {
    setIsTester(true);
    openScreen(SIGN_IN_HREF, 'replace');
  };

  if (!active) return null;
  if (isTester) return <TesterSignInBanner onBack={() => setIsTester(false)} />;
  return (
    <MaintenanceScreen
      notice={notice}
      checking={checking}
      onCheckAgain={() => void check()}
      onTesterSignIn={isAuthenticated ? undefined : signInAsTester}
    />
  );
}
