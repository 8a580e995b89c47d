/*
 * Turns a timestamp into a short translated age, from "just now" to a number of days.
 */
import { i18n } from '@/i18n';

/** How long ago; empty for an entry that does not say when. */
export function formatNotifTime(createdAt: string, nowMs: number = Date.now()): string {
  const minutes = Math.floor((nowMs - Date.parse(createdAt)) / 60_000);
  // Has to come before the comparisons: NaN fails each of them and would end up as a number of
  // days.
  if (Number.isNaN(minutes)) return '';
  const hours = Math.floor(minutes / 60);
  const days = Math.floor(hours / 24);
  // A time ahead of this clock gives negative minutes and also lands here.
  if (minutes < 1) return i18n.t('common.timeJustNow');
  if (hours < 1) return i18n.t('common.timeMinutes', { count: minutes });
  if (days < 1) return i18n.t('common.timeHours', { count: hours });
  // Days are spans of 24 hours, not calendar days: 1440 to 2879 minutes read as yesterday.
  return days === 1 ? i18n.t('common.timeYesterday') : i18n.t('common.timeDays', { count: days });
}
