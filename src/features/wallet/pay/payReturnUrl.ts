import { getUserAppOrigin } from '@/core/settings';

import { NATIVE_PAY_RETURN_URL, webPayReturnUrl } from './payReturnAddress';

/** Where the payment page leads in the end. */
export function payReturnUrl(): string {
  const origin = getUserAppOrigin();
  return origin ? webPayReturnUrl(origin) : NATIVE_PAY_RETURN_URL;
}
