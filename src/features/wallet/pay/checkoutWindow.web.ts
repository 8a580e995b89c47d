/** In a browser the payment page has a window of its own, whose address bar shows who is paid, if there can be a second one. */
import { ensureFreshAccessToken } from '@/auth/tokenStore';
import { i18n } from '@/i18n';

import { isPayReturn } from './checkoutAddress';
import { openPayReturnChannel, type PayReturnMessage } from './handOverPayReturn.web';
import { readInAppCheckoutUrl } from './inAppCheckout';
import { readPayAttempt } from './payAttempt';
import { parsePayReturn } from './payReturnAddress';
import { payReturnUrl } from './payReturnUrl';

const LOOK_EVERY_MS = 500;
/** Until the payment page is known, which takes a while on a bad line. */
const EMPTY_PAGE = `<!doctype html><meta name="viewport" content="width=device-width">
<style>:root { color-scheme: light dark; font: 16px system-ui } body { margin: 40vh 0; text-align: center }</style>`;

/**
 * An empty frame opens the window: a page may lead its opener to any address, and this one must not reach the app.
 * Without an opener, the browser would no longer let the app close it. The frame has to be there before the tap.
 */
const opener = document.createElement('iframe');
opener.hidden = true;
document.body.append(opener);

/**
 * Pages inside other apps, such as chats, mostly have one window. An empty page opened there takes the place of this one,
 * and on iPhones nothing tells of it.
 */
const HAS_ONE_WINDOW = /; wv\)|AppleWebKit(?!.*Safari)/.test(navigator.userAgent);

/** The payment page's window: this very one, where there is no other. */
let page: Window | null = null;

export function closeCheckoutWindow(): void {
  if (page !== window) page?.close();
  page = null;
}

/** Only a tap may call this; the browser may still refuse. */
export function openCheckoutWindow(): void {
  closeCheckoutWindow();
  if (HAS_ONE_WINDOW) {
    page = window;
    return;
  }
  page = opener.contentWindow?.open('', '_blank') ?? null;
  if (page === window) {
    window.stop(); // the empty page is on its way here
  } else {
    page?.document.write(EMPTY_PAGE + i18n.t('common.loading'));
    page?.document.close();
  }
}

/** From here the app starts anew on the way back, and has to find its session: a renewal's answer must not be lost. */
async function leaveFor(url: string) {
  await ensureFreshAccessToken().catch(() => {});
  if (readInAppCheckoutUrl() === url) window.location.assign(url); // the user may have closed it meanwhile
}

// Some browsers keep this page, and show it again after steps back: with the money of then, and of whoever was signed in.
window.addEventListener('pageshow', ({ persisted }) => {
  if (persisted && page === window) window.location.reload();
});

/** Leads the window to the payment page, unless the browser has refused it or the user has closed it while it was empty. */
export function leadCheckoutWindow(url: string): void {
  if (page?.closed) page = null;
  if (page === window) void leaveFor(url);
  else page?.location.replace(url);
}

/** For a tap: brings the payment page to the front, in a new window if there is none, and here if none opens. */
export function showCheckoutWindow(url: string): void {
  if (page && page !== window && !page.closed) {
    page.focus();
    return;
  }
  openCheckoutWindow();
  page ??= window;
  leadCheckoutWindow(url);
}

/** Where the payment page is to be seen; null as long as it is nowhere. */
export function findCheckoutWindow(): 'here' | 'elsewhere' | null {
  if (page === window) return 'here';
  return page && !page.closed ? 'elsewhere' : null;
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
    // One that the payment page has cut off from ours looks closed too, but then the user is still there.
    else if (page?.closed && document.visibilityState === 'visible') onClose();
  };
  const timer = setInterval(look, LOOK_EVERY_MS);
  // Browsers slow down the timers of a page that lies behind another; the one in front then tells itself.
  const channel = openPayReturnChannel();
  channel.onmessage = ({ data: { back } }: MessageEvent<PayReturnMessage>) => {
    const { intent } = parsePayReturn(back ?? '');
    if (!back || !intent || intent !== readPayAttempt()?.intentId) return; // another window's payment
    channel.postMessage({ heard: back } satisfies PayReturnMessage);
    onReturn(back);
  };
  return () => {
    if (page === window) window.stop(); // it may be on its way to the payment page
    clearInterval(timer);
    channel.close();
  };
}
