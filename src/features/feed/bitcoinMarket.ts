import type { DisplayMarket } from '@/market/types';

/** Markets about the bitcoin price have colours and buttons of their own. */
export function isBitcoinMarket({
  asset,
  category,
  tag,
  title,
}: Pick<DisplayMarket, 'asset' | 'category' | 'tag' | 'title'>): boolean {
  return asset?.ticker.toUpperCase() === 'BTC' || /bitcoin|\bbtc\b/i.test(`${category} ${tag} ${title}`);
}
