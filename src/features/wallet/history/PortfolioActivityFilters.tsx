/*
 * Offers the choice of direction as pills and holds no state: the caller keeps the active one and
 * hears of a change.
 */
import type { TextKey } from '@/i18n/types';
import { FilterPills } from '@/ui/inputs/FilterPills';

const LABELS = {
  all: 'portfolio.filterAll',
  credit: 'portfolio.filterCredit',
  debit: 'portfolio.filterDebit',
} as const satisfies Record<string, TextKey>;

/**
 * Follows LABELS, so a new pill widens it.
 */
export type Direction = keyof typeof LABELS;

interface Props {
  active: Direction;
  onChange: (direction: Direction) => void;
}

/** Money that came in, money that went out, or both. */
export const PortfolioActivityFilters = ({ active, onChange }: Props) => (
  <FilterPills wraps labels={LABELS} filter={active} setFilter={onChange} />
);
