/** A text that leaves the app as a file of its own. */
export interface TextFile {
  /** Without an ending: that comes from the type. */
  filename: string;
  mimeType: string;
  content: string;
}

export class FileShareUnavailableError extends Error {
  override name = 'FileShareUnavailableError';

  constructor() {
    super('File sharing is not available in this build');
  }
}

export function toBase64Utf8(text: string): string {
  const bytes = new TextEncoder().encode(text);
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));
}
