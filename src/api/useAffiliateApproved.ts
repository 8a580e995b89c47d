import { affiliateApi } from './affiliate';
import { useSignedInRead } from './useSignedInRead';

const STALE_SECONDS = 60;

/** Whether the user earns by a code of their own; false until the server has said so. */
export const useAffiliateApproved = (): boolean =>
  useSignedInRead(affiliateApi.endpoints.getAffiliate, undefined, {
    refetchOnMountOrArgChange: STALE_SECONDS,
  }).data?.status === 'approved';
