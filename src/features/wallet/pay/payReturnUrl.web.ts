import { webPayReturnUrl } from './payReturnAddress';

/** Where the payment page leads in the end: to this very web app, since only its own pages can reach the one that waits. */
export const payReturnUrl = () => webPayReturnUrl(window.location.origin);
