/** For whoever develops the app; a release build stays silent. Never hand them a token, a code or a PIN. */
const inDevelopment = process.env.NODE_ENV !== 'production';

export function devLog(...details: unknown[]): void {
  if (inDevelopment) console.log(...details);
}

export function devWarn(...details: unknown[]): void {
  if (inDevelopment) console.warn(...details);
}
