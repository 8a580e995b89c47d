/*
 * Puts the app together: the providers outside, then the sign-in gate, then an error boundary
 * around the screens and the hosts. An error in the gate itself is not caught by that boundary,
 * which stands inside it. A sheet attaches to the nearest provider, so those of the screens use
 * the inner one, while the prompts further down find the one in Providers.
 */
import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';

import { EmailLinkHost } from '@/features/sign-in/EmailLinkHost';
import { PinGateHost } from '@/features/sign-in/PinGateHost';
import { BehindSheets } from '@/ui/sheets/BehindSheets';

import { AppUpdateHost } from './appUpdate/AppUpdateHost';
import { AuthGate } from './AuthGate';
import { ErrorBoundary } from './ErrorBoundary';
import { LateHosts } from './LateHosts';
import { MaintenanceHost } from './maintenance/MaintenanceHost';
import { OfflineBanner } from './OfflineBanner';
import { Providers } from './Providers';
import { PushNotificationHost } from './push/PushNotificationHost';
import { RootNavigationHost } from './RootNavigationHost';
import { keepNativeSplash } from './splash/nativeSplash';

// Called on import, before anything renders. RootNavigationHost lets go of the splash in an effect
// once it is mounted.
keepNativeSplash();

/** The whole app. Whatever stands later in a list is drawn above what stands before it. */
export function RootLayout() {
  return (
    <Providers>
      <AuthGate>
        <ErrorBoundary>
          <PushNotificationHost />
          <LateHosts />
          <OfflineBanner>
            {/* The sheets of screens stay below the prompts that follow. */}
            <BottomSheetModalProvider>
              <BehindSheets>
                <RootNavigationHost />
              </BehindSheets>
            </BottomSheetModalProvider>
          </OfflineBanner>
          <EmailLinkHost />
          <PinGateHost />
          <MaintenanceHost />
          <AppUpdateHost />
        </ErrorBoundary>
      </AuthGate>
    </Providers>
  );
}
