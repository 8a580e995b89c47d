/*
 * Reads the promotions and hands them out by place, with an empty list where there are none.
 */
import { type PromoPlacement, releasesApi } from '@/api/releases';
import { usePublicRead } from '@/api/useSignedInRead';

/**
 * One shared array, so that an absent list keeps its reference from render to render.
 */
const NONE: PromoPlacement[] = [];

/** The promotions of all places; one request answers for them. */
export function usePromoBanners() {
  const { lastData: data, loading } = usePublicRead(releasesApi.endpoints.getLoginPlacements, undefined);
  return {
    loading,
    homeBanners: data?.homeBanners ?? NONE,
    loginBanners: data?.loginBanners ?? NONE,
    pathBanners: data?.pathBanners ?? NONE,
    affiliateBanners: data?.affiliateBanners ?? NONE,
  };
}

export const useLoginScreenBanners = () => usePromoBanners().loginBanners;
