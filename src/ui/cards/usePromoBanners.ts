import { type PromoPlacement, useGetLoginPlacementsQuery } from '@/api/releases';

const NONE: PromoPlacement[] = [];

/** The promotions of all places; one request answers for them. */
export function usePromoBanners() {
  const { data } = useGetLoginPlacementsQuery();
  return {
    homeBanners: data?.homeBanners ?? NONE,
    loginBanners: data?.loginBanners ?? NONE,
    pathBanners: data?.pathBanners ?? NONE,
    affiliateBanners: data?.affiliateBanners ?? NONE,
  };
}

export const useLoginScreenBanners = () => usePromoBanners().loginBanners;
