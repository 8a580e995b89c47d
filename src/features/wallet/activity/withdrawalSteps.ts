/** A withdrawal is booked when its money is set aside, and again when that is paid out or given back. */
import type { ActivityItem } from '@/api/portfolio';
import { readText } from '@/core/read';

const STEPS = ['WITHDRAW_HOLD', 'WITHDRAW', 'WITHDRAW_RELEASE'];

/** What the steps of one withdrawal have in common; empty for every other movement. */
const requestOf = ({ ref, meta }: ActivityItem) =>
  STEPS.includes(ref.txType ?? '') ? readText(meta?.requestId) : '';

/** Of the items, newest first, the latest step of each withdrawal: where it stands now. */
export function latestWithdrawalSteps(items: readonly ActivityItem[]): ActivityItem[] {
  const told = new Set<string>();
  return items.filter((item) => {
    const request = requestOf(item);
    if (told.has(request)) return false;
    if (request) told.add(request);
    return true;
  });
}

/** The money is back where it was. */
export const isReturnedWithdrawal = (item: ActivityItem) =>
  item.ref.txType === 'WITHDRAW_RELEASE' && requestOf(item) !== '';
