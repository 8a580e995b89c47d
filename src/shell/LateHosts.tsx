import { useIsStartOver } from '@/ui/frames/firstScreen';

import { MetaPixelHost } from './MetaPixelHost';
import { NetworkHost } from './NetworkHost';
import { PortfolioPositionsWarmHost } from './PortfolioPositionsWarmHost';
import { UmamiHost } from './UmamiHost';
import { UserRealtimeHost } from './UserRealtimeHost';

/** What serves the whole app and draws nothing, once the first screen stands. */
export function LateHosts() {
  if (!useIsStartOver()) return null;
  return (
    <>
      <PortfolioPositionsWarmHost />
      <UserRealtimeHost />
      <UmamiHost />
      <MetaPixelHost />
      <NetworkHost />
    </>
  );
}
