import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';

import { EmailLinkHost } from '@/features/sign-in/EmailLinkHost';
import { PinGateHost } from '@/features/sign-in/PinGateHost';
import { BehindSheets } from '@/ui/sheets/BehindSheets';

import { AppUpdateHost } from './appUpdate/AppUpdateHost';
import { AuthGate } from './AuthGate';
import { ErrorBoundary } from './ErrorBoundary';
import { MaintenanceHost } from './maintenance/MaintenanceHost';
import { MetaPixelHost } from './MetaPixelHost';
import { NetworkHost } from './NetworkHost';
import { OfflineBanner } from './OfflineBanner';
import { PortfolioPositionsWarmHost } from './PortfolioPositionsWarmHost';
import { Providers } from './Providers';
import { PushNotificationHost } from './push/PushNotificationHost';
import { RootNavigationHost } from './RootNavigationHost';
import { keepNativeSplash } from './splash/nativeSplash';
import { UmamiHost } from './UmamiHost';
import { UserRealtimeHost } from './UserRealtimeHost';

keepNativeSplash();

/** The whole app. Whatever stands later in a list is drawn above what stands before it. */
export function RootLayout() {
  return (
    <Providers>
      <AuthGate>
        <ErrorBoundary>
          <PortfolioPositionsWarmHost />
          <PushNotificationHost />
          <UserRealtimeHost />
          <UmamiHost />
          <MetaPixelHost />
          <NetworkHost />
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
