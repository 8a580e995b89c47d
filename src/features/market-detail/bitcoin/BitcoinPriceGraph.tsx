/*
 * Sets up LabelledGraph for dollars: how a price is written depends on where it stands, and its
 * colour on whether it is at least the first one.
 */
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { type GraphProps, LabelledGraph } from '@/ui/charts/LabelledGraph';

import { formatDollars } from './bitcoinFeed';

/** The bitcoin price, in dollars, over time. */
export function BitcoinPriceGraph(graph: GraphProps) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <LabelledGraph
      {...graph}
      sidePadding={rs(10)}
      format={(value, place) => {
        // Under the finger 96,350.25 reads "96,350.3"; the standing labels round to whole dollars.
        if (place === 'scrub') return formatDollars(value, 1);
        const price = formatDollars(value, 0);
        // A flat line has neither high nor low, so the price stands without a word.
        if (place === 'flat') return price;
        return t(place === 'high' ? 'market.btcHigh' : 'market.btcLow', { price });
      }}
      labelWidth={rs(100)}
      labelColor={(value, first) => (value >= first ? 'yes500' : 'no500')}
    />
  );
}
