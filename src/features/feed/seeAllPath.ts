import { appPath, type AppPath } from '@/navigation/links';

/** A published link, as far as it stays in the app: browsers take "//host" and "/\host" for another site. */
export function parseCmsSeeAllPath(path: string | null | undefined): AppPath | null {
  const text = path?.trim() ?? '';
  if (text.startsWith('/')) return /^\/[/\\]/.test(text) ? null : appPath(text);
  return text.startsWith('events') ? appPath(`/${text}`) : null;
}
