import { PromoBannerCarousel } from '@/ui/cards/PromoBannerCarousel';
import { usePromoBanners } from '@/ui/cards/usePromoBanners';

import { useExploreAddress } from './exploreAddress';
import { exploreRoutePath } from './exploreRoutes';

interface Props {
  /** Under the home page's banners; elsewhere they come first and begin as high as those do. */
  belowOthers?: boolean;
}

/** The promotions published for this very page. The home page has its own. */
export function ExplorePathBanners({ belowOthers = false }: Props) {
  const { segments, params } = useExploreAddress();
  const path = exploreRoutePath(segments, params);
  const { pathBanners } = usePromoBanners();
  if (path === null || path === '/') return null;
  const banners = pathBanners.filter(({ displayPath }) => displayPath === path);
  return <PromoBannerCarousel banners={banners} padded flushTop={!belowOthers} />;
}
