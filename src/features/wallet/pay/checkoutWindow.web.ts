/** In a browser the payment page has a window of its own, whose address bar shows who is paid. */
import { i18n } from '@/i18n';

import { isPayReturn } from './checkoutAddress';
import { payReturnUrl } from './payReturnUrl';

const LOOK_EVERY_MS = 500;
/** Until the payment page is known, which takes a while on a bad line. */
const EMPTY_PAGE = `<!doctype html><meta name="viewport" content="width=device-width">
<style>:root { color-scheme: light dark; font: 16px system-ui } body { margin: 40vh 0; text-align: center }</style>`;

let page: Window | null = null;

export function closeCheckoutWindow(): void {
  page?.close();
  page = null;
}

/** Only a tap may call this; the browser may still refuse. */
export function openCheckoutWindow(): void {
  closeCheckoutWindow();
  page = window.open('', '_blank');
  page?.document.write(EMPTY_PAGE + i18n.t('common.loading'));
  page?.document.close();
}

/** Leads the window to the payment page, unless the browser has refused it or the user has closed it while it was empty. */
export function leadCheckoutWindow(url: string): void {
  if (page?.closed) page = null;
  page?.location.replace(url);
}

/** For a tap: brings the payment page to the front, in a new window if there is none. */
export function showCheckoutWindow(url: string): void {
  if (page && !page.closed) {
    page.focus();
    return;
  }
  openCheckoutWindow();
  leadCheckoutWindow(url);
}

/** The address of the window, as long as one of our own pages stands in it. */
function readAddress(): string | null {
  try {
    return page?.location.href ?? null;
  } catch {
    return null;
  }
}

/** Tells when the window comes back with an address, or is closed by hand. Returns the function that ends this. */
export function followCheckoutWindow(onReturn: (address: string) => void, onClose: () => void): () => void {
  const look = () => {
    const address = readAddress();
    if (address !== null && isPayReturn(address, payReturnUrl())) onReturn(address);
    else if (page?.closed) onClose();
  };
  // Browsers slow down the timers of a page that lies behind another; the one in front then tells itself.
  const hear = ({ source, origin, data }: MessageEvent) => {
    if (source === page && origin === window.location.origin && typeof data === 'string') onReturn(data);
  };
  const timer = setInterval(look, LOOK_EVERY_MS);
  window.addEventListener('message', hear);
  return () => {
    clearInterval(timer);
    window.removeEventListener('message', hear);
  };
}
