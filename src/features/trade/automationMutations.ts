import { tradingApi } from '@/api/trading';
import { useServerChange } from '@/api/useServerChange';

/**
 * The requests that change automations. Each makes the market's place-order context stale, and what that says when it
 * is fetched again is how the app learns the numbers and states of its automations.
 */
const { attachAutomations, patchAutomation, cancelAutomation } = tradingApi.endpoints;

export const useAttachAutomationsMutation = () => useServerChange(attachAutomations);
export const usePatchAutomationMutation = () => useServerChange(patchAutomation);
export const useCancelAutomationMutation = () => useServerChange(cancelAutomation);
