import { formatEventType } from '@/market/mappers';
import { formatInrVolume, NO_FIGURE } from '@/market/money';

import type { CmsEventItem } from '../cmsRails';

export const eventTypeName = ({ eventTypeDisplayName, eventType }: CmsEventItem): string =>
  eventTypeDisplayName?.trim() || formatEventType(eventType);

/** What an event is about in one line: its two most important topics, else its type and the one there is. */
export function eventBannerSubtitle(event: CmsEventItem): string {
  const type = eventTypeName(event);
  const [first, second] = (event.tags ?? []).map(({ name }) => name.trim()).filter(Boolean);
  if (first && second) return `${first} · ${second}`;
  return first && first.toLowerCase() !== type.toLowerCase() ? `${type} · ${first}` : type;
}

/** The traded amount; null where there is none to tell. */
export function eventBannerVolume({ tradeVolume, tradeAmount }: CmsEventItem): string | null {
  const volume = formatInrVolume(tradeVolume ?? tradeAmount);
  return volume === NO_FIGURE ? null : volume;
}
