import { formatInrVolume, formatMarketVolumeLabel } from '@/market/money';
import type { EventRow } from '@/market/types';

/** What was traded in an event, as card footers write it; null where nothing was. */
export const eventVolumeLabel = ({ tradeVolume, tradeAmount }: EventRow) =>
  formatMarketVolumeLabel(formatInrVolume(tradeVolume ?? tradeAmount));
