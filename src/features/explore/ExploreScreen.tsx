import { lazy, Suspense } from 'react';

import { CmsExploreScreen } from './CmsExploreScreen';
import { isHomeDesignMockEnabled } from './homeCategories';

/** The drawn home. No build shows it, so nobody loads it. */
const HomeExploreScreen = lazy(async () => {
  const { HomeExploreScreen: screen } = await import('./preview/HomeExploreScreen');
  return { default: screen };
});

export function ExploreScreen() {
  if (!isHomeDesignMockEnabled()) return <CmsExploreScreen />;
  return (
    <Suspense>
      <HomeExploreScreen />
    </Suspense>
  );
}
