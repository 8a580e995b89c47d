import type { TextKey } from '@/i18n/types';
import { fontsToLoad } from '@/theme/typography';

import type { NativeShare } from './nativeShare';

export const SHARE_UNAVAILABLE: TextKey = 'portfolio.shareUnavailableWeb';

/** Dots for each point of the page: sharp on a phone, whatever screen it was made on. */
const SCALE = 3;

const loadCamera = () => import('modern-screenshot');

const readAsDataUrl = (file: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });

/** The picture is drawn apart from the page, and the page's faces must be brought along. */
async function facesOf(view: HTMLElement): Promise<string> {
  const used = [...view.querySelectorAll('*')].map((element) => getComputedStyle(element).fontFamily).join();
  const faces = Object.entries(fontsToLoad).filter(([family]) => used.includes(family));
  const rules = faces.map(async ([family, file]) => {
    const response = await fetch(file as unknown as string, { cache: 'force-cache' }); // here its address
    const source = `url("${await readAsDataUrl(await response.blob())}")`;
    return `@font-face{font-family:"${family}";font-weight:1 1000;src:${source}}`; // no text is made bolder than its face
  });
  return (await Promise.all(rules)).join('');
}

/** Browsers name the display of a text of limited lines otherwise than they want it written. */
function keepLineLimit(copy: Node) {
  if (!(copy instanceof HTMLElement) || !/^\d/.test(copy.style.webkitLineClamp)) return;
  copy.style.display = '-webkit-box';
  copy.style.webkitBoxOrient = 'vertical';
}

async function captureRef(view: unknown): Promise<string> {
  const card = view as HTMLElement;
  const [{ domToPng }, cssText] = await Promise.all([loadCamera(), facesOf(card)]);
  return domToPng(card, {
    scale: SCALE,
    timeout: 4000,
    font: { cssText },
    onCloneEachNode: keepLineLimit,
  });
}

async function open(picture: string, message: string): Promise<void> {
  const bytes = await (await fetch(picture)).blob();
  const files = [new File([bytes], 'ticket.png', { type: 'image/png' })];
  try {
    await navigator.share({ files, text: message });
  } catch (error) {
    const { name } = error as Error;
    if (name === 'AbortError') return; // closed without a choice
    // The browser forgets a tap after some seconds. The next one finds everything loaded, so ask for it in our own words.
    throw name === 'NotAllowedError' ? new Error('') : error;
  }
}

/** Null in a browser that can't share pictures. */
export function loadNativeShare(): NativeShare | null {
  const probe = { files: [new File([], 'ticket.png', { type: 'image/png' })] };
  if (!navigator.canShare?.(probe)) return null;
  loadCamera().catch(() => {}); // fetched ahead of the tap, which tries again
  return { captureRef, open };
}
