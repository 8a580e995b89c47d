/*
 * Binds the generic filter pills to the order filters; `satisfies` makes a filter without a label,
 * or with an unknown text key, a type error.
 */
import type { TextKey } from '@/i18n/types';
import { FilterPills } from '@/ui/inputs/FilterPills';

import type { PortfolioOrderFilter } from './usePortfolioOrderPages';

const LABELS = {
  all: 'common.all',
  matched: 'portfolio.matchedOrders',
  unmatched: 'portfolio.unmatchedOrders',
} as const satisfies Record<PortfolioOrderFilter, TextKey>;

interface Props {
  filter: PortfolioOrderFilter;
  setFilter: (filter: PortfolioOrderFilter) => void;
}

export const PortfolioFilterPills = (props: Props) => <FilterPills {...props} labels={LABELS} />;
