import { fetchInTime } from './fetchInTime';

const ASK_HOST_MS = 5000;

/** Whether the page that is online now begins with other files than this one, whose names follow from what is in them. */
export async function isNewVersionOnline(): Promise<boolean> {
  const page = await fetchInTime(fetch, '/', { cache: 'no-store' }, ASK_HOST_MS);
  const files = [...(await page.text()).matchAll(/<script src="(\/_expo\/[^"]+)"/g)];
  const here = [...document.scripts].map((script) => script.src);
  return files.some(([, file = '']) => !here.some((src) => src.includes(file)));
}
