import { createContext, use } from 'react';

import type { RouteParams } from './exploreRoutes';

interface ExploreAddress {
  segments: readonly string[];
  params: RouteParams;
}

const NOWHERE: ExploreAddress = { segments: [], params: {} };

/**
 * Where the explore tab around stands. The router's own hooks tell of the whole app: of another home that was opened
 * above this one, and of what an earlier link left with the tabs.
 */
export const ExploreAddressContext = createContext(NOWHERE);
export const useExploreAddress = () => use(ExploreAddressContext);
