/*
 * Chooses which views a market's chart offers and which one opens first. Both functions hand round
 * the same two shared view objects.
 */
import type { TextKey } from '@/i18n/types';
import { isBitcoinMarket } from '@/features/feed/bitcoinMarket';
import type { DisplayMarket } from '@/market/types';

export interface MarketChartView {
  id: 'chance' | 'btc';
  labelKey: TextKey;
}

const CHANCE: MarketChartView = { id: 'chance', labelKey: 'market.chartViewChance' };
const BTC: MarketChartView = { id: 'btc', labelKey: 'market.chartViewBtc' };

const CHANCE_ONLY: readonly MarketChartView[] = [CHANCE];
const BOTH: readonly MarketChartView[] = [CHANCE, BTC];

/** What the chart of a market can show. */
export const chartViewsForMarket = (
  market: Pick<DisplayMarket, 'asset' | 'category' | 'tag' | 'title'>,
): readonly MarketChartView[] => (isBitcoinMarket(market) ? BOTH : CHANCE_ONLY);

/**
 * `includes` compares by identity, so only a list that holds the shared BTC object opens on 'btc';
 * an equal copy would give 'chance'.
 */
export const defaultChartView = (views: readonly MarketChartView[]): MarketChartView['id'] =>
  views.includes(BTC) ? 'btc' : 'chance';
