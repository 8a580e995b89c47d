import type { TextFile } from './textFile';

/** The browser needs a moment to take the file over. */
const TAKEN_OVER_MS = 60_000;

export async function saveTextFile({ filename, mimeType, content }: TextFile): Promise<void> {
  const address = URL.createObjectURL(new Blob([content], { type: mimeType }));
  const link = document.createElement('a');
  link.href = address;
  link.download = `${filename}.${mimeType.split('/').at(-1)}`;
  link.click();
  setTimeout(() => URL.revokeObjectURL(address), TAKEN_OVER_MS);
}
