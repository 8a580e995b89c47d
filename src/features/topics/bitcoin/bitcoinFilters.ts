/** How long bitcoin markets run: the filters of their page, and the groups in which they stand there. */
import type { EventMetadataEntry } from '@/api/events';
import { readText } from '@/core/read';
import { isHotMarket, pinHotMarketsFirst } from '@/market/categoryList';
import type { DisplayMarket } from '@/market/types';

export interface BitcoinFilterOption {
  type: string;
  /** The same in every language. */
  label: string;
}

export const BITCOIN_FILTER_ALL: BitcoinFilterOption = { type: 'all', label: 'All' };

export const BITCOIN_FILTER_OPTIONS: readonly BitcoinFilterOption[] = [
  { type: '15_min', label: '15 Minute' },
  { type: 'hourly', label: 'Hourly' },
  { type: 'daily', label: 'Daily' },
  { type: 'weekly', label: 'Weekly' },
  { type: 'monthly', label: 'Monthly' },
  { type: 'annual', label: 'Annual' },
  { type: 'one_time', label: 'One Time' },
];

const isOption = (type: string) => BITCOIN_FILTER_OPTIONS.some((option) => option.type === type);
const typeOf = ({ metadata }: Pick<EventMetadataEntry, 'metadata'>) => readText(metadata.type);

/** The time frames that there are events of. */
export const buildBitcoinMetadataTypes = (
  entries: readonly Pick<EventMetadataEntry, 'metadata'>[],
): ReadonlySet<string> => new Set(entries.map(typeOf).filter(isOption));

/** The time frame of each event that has one. */
export const bitcoinTypesByEvent = (entries: readonly EventMetadataEntry[]): ReadonlyMap<string, string> =>
  new Map(entries.filter((entry) => isOption(typeOf(entry))).map((entry) => [entry.eventNo, typeOf(entry)]));

export const bitcoinFilterLabelForSelection = (type: string): string =>
  [BITCOIN_FILTER_ALL, ...BITCOIN_FILTER_OPTIONS].find((option) => option.type === type)?.label ?? '';

export interface BitcoinMarketGroup {
  /** "other" where no time frame is known. */
  type: string;
  title: string;
  markets: DisplayMarket[];
}

/** One group for each time frame, those with a hot market first. */
export function groupBitcoinMarkets(
  markets: readonly DisplayMarket[],
  typeByEventNo: ReadonlyMap<string, string>,
  selected: string,
  title = 'Markets',
): BitcoinMarketGroup[] {
  const groupOf = (type: string, members: readonly DisplayMarket[]): BitcoinMarketGroup => ({
    type,
    title: [bitcoinFilterLabelForSelection(type), title].filter(Boolean).join(' '),
    markets: pinHotMarketsFirst(members),
  });
  if (selected !== BITCOIN_FILTER_ALL.type) return markets.length > 0 ? [groupOf(selected, markets)] : [];
  const typeOfMarket = ({ eventNo }: DisplayMarket) => (eventNo && typeByEventNo.get(eventNo)) || 'other';
  const groups = [...BITCOIN_FILTER_OPTIONS.map(({ type }) => type), 'other']
    .map((type) =>
      groupOf(
        type,
        markets.filter((market) => typeOfMarket(market) === type),
      ),
    )
    .filter((group) => group.markets.length > 0);
  const isHot = (group: BitcoinMarketGroup) => group.markets.some(isHotMarket);
  return [...groups.filter(isHot), ...groups.filter((group) => !isHot(group))];
}

/** How many markets there are of each kind, as far as an answer tells: the servers count only what was asked for. */
export function countBitcoinMarkets(
  markets: readonly DisplayMarket[],
  total: number,
  typeByEventNo: ReadonlyMap<string, string>,
  selected: string,
): Record<string, number> {
  const counts: Record<string, number> = { [selected]: total };
  if (selected !== BITCOIN_FILTER_ALL.type) return counts;
  for (const type of typeByEventNo.values()) counts[type] = 0; // also where an earlier answer had some
  for (const { eventNo } of markets) {
    const type = eventNo && typeByEventNo.get(eventNo);
    if (type) counts[type] = (counts[type] ?? 0) + 1;
  }
  return counts;
}
