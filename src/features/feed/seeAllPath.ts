/** A published link, as far as it stays in the app: browsers take "//host" and "/\host" for another site. */
export function parseCmsSeeAllPath(path: string | null | undefined): string | null {
  const text = path?.trim() ?? '';
  if (text.startsWith('/')) return /^\/[/\\]/.test(text) ? null : text;
  return text.startsWith('events') ? `/${text}` : null;
}
