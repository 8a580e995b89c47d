import { meApi } from './me';
import { useServerChange } from './useServerChange';

/** Saves changes to the signed-in user's own profile. */
export const usePatchMeProfile = () => useServerChange(meApi.endpoints.patchMeProfile);
