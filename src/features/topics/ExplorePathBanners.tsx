import { PromoBannerCarousel } from '@/ui/cards/PromoBannerCarousel';
import { usePromoBanners } from '@/ui/cards/usePromoBanners';

import { useExploreAddress } from './exploreAddress';
import { exploreRoutePath } from './exploreRoutes';

/** The promotions published for this very page. The home page has its own. */
export function ExplorePathBanners() {
  const { segments, params } = useExploreAddress();
  const path = exploreRoutePath(segments, params);
  const { pathBanners } = usePromoBanners();
  if (path === null || path === '/') return null;
  return (
    <PromoBannerCarousel banners={pathBanners.filter(({ displayPath }) => displayPath === path)} padded />
  );
}
