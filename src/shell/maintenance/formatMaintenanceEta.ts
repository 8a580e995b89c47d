/** When the app is expected back, in words; null for a time that is unknown or past. */
export function formatMaintenanceEta(
  eta: string | null,
  nowMs: number = Date.now(),
  locale?: string,
): string | null {
  const date = new Date(eta ?? NaN);
  if (!(date.getTime() > nowMs)) return null;
  try {
    return new Intl.DateTimeFormat(locale, { dateStyle: 'medium', timeStyle: 'short' }).format(date);
  } catch {
    return date.toLocaleString(); // a phone that lacks the language
  }
}
