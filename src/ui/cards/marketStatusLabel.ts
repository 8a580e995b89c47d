import type { TFunction } from 'i18next';

/** A market's status in words: the app's own are keys that begin "common.", the servers' are shown as they are. */
export function formatMarketStatusLabel(label: string | null | undefined, t: TFunction): string {
  const text = label?.trim();
  if (!text) return t('common.open');
  return text.startsWith('common.') ? String(t(text as never)) : text;
}
