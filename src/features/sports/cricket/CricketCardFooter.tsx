/*
 * Joins the event row's figures with the live ones and hands ExploreCardFooter a list of parts, in
 * which what doesn't apply is false or null for withoutGaps.
 */
import { useTranslation } from 'react-i18next';

import type { SportEventRow } from '@/api/events';
import { formatInrVolume, formatMarketVolumeLabel } from '@/market/money';
import type { DisplayMarket } from '@/market/types';
import { ExploreCardFooter } from '@/ui/cards/ExploreCardFooter';
import { formatTradeCount, isCricket, withoutGaps } from '@/ui/cards/feedCard';
import { useLiveTraded } from '@/ui/cards/LiveMarket';

import { eventCricketTeams } from './cricketCardTeams';

interface Props {
  event: SportEventRow;
  market: DisplayMarket;
  /** When the match begins, while it hasn't. */
  start: string | null;
  live: boolean;
  /** Whether to tell what the user has in the event. */
  invested: boolean;
}

/** A match's last line: when, what, and how much was traded. */
export function CricketCardFooter({ event, market, start, live, invested }: Props) {
  const { t } = useTranslation();
  const { volume, trades } = useLiveTraded();
  const ofEvent = formatInrVolume(event.tradeVolume ?? event.tradeAmount);
  // The live volume comes first; the event's is used only when that gives no label.
  const traded = formatMarketVolumeLabel(volume) ?? formatMarketVolumeLabel(ofEvent);
  // The larger count wins, so a live count behind the row's doesn't lower it: 12 in the event and
  // 9 live show 12.
  const count = Math.max(event.tradeCount ?? 0, trades);
  const teams = eventCricketTeams(event);
  // The last two parts never show together: noTradesYet needs a count of 0 and no volume, while a
  // count of 0 beside a volume is still written as a count.
  return (
    <ExploreCardFooter
      live={live}
      investedEventNo={invested ? event.eventNo : undefined}
      parts={withoutGaps([
        start,
        !isCricket(market) && market.category,
        market.formatString,
        teams ? `${teams[0].code} vs ${teams[1].code}` : market.eventShortName,
        traded,
        (count > 0 || traded !== null) && formatTradeCount(count, t),
        count === 0 && traded === null && t('trading.noTradesYet'),
      ])}
    />
  );
}
