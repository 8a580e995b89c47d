import { lazy, Suspense } from 'react';

import { CmsExploreScreen } from './CmsExploreScreen';
import { isHomeDesignMockEnabled } from './homeCategories';

/** Not part of what everybody loads: only a build for designers shows it. */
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
