/** How the pages of this web app, in whichever windows, tell each other how payments end. */
export const openPayReturnChannel = () => new BroadcastChannel('pay-return');

export interface PayReturnMessage {
  /** The address at which a payer has come back. */
  back?: string;
  /** The same, from the page that has waited for it. */
  heard?: string;
}

const ANSWER_MS = 500;

/**
 * For the page to which payments return: tells the one that waits, if any does, and closes this window. False when it
 * stays open.
 */
export function handOverPayReturn(): Promise<boolean> {
  const { href } = window.location;
  const channel = openPayReturnChannel();
  return new Promise((resolve) => {
    const end = () => {
      clearTimeout(timer);
      channel.close();
      resolve(window.closed);
    };
    const timer = setTimeout(end, ANSWER_MS);
    channel.onmessage = ({ data }: MessageEvent<PayReturnMessage>) => {
      if (data.heard !== href) return;
      window.close(); // refused where the payment page has cut this window off from the app's
      end();
    };
    channel.postMessage({ back: href } satisfies PayReturnMessage);
  });
}
