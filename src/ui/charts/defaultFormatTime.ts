import { timeFormatter } from '@/core/localTime';

const formatClock = timeFormatter({ hour: 'numeric', minute: '2-digit', second: '2-digit' });

/** 9:05:12 PM; a text that is no time stays as it is. */
export function defaultFormatTime(createdAt: string): string {
  const at = new Date(createdAt);
  return Number.isNaN(at.getTime()) ? createdAt : formatClock(at);
}
