/*
 * Chooses the word and the colours for the corner of a portfolio row. Orders are told apart by buy
 * and sell; closed holdings by a voided market first, then by the user's own sale, then by their
 * story.
 */
import type { TFunction } from 'i18next';

import type { TextKey } from '@/i18n/types';
import { isVoidedInPosition } from '@/market/marketStatus';
import { SELL } from '@/market/orders';
import type { OrderRow } from '@/market/types';
import type { ColorToken } from '@/theme/palette';

import type { ClosedHolding, ClosedStory } from './closedHoldings';

interface Tone {
  fill: ColorToken;
  ink: ColorToken;
}

/** One or two words in a row's corner on what it is. */
export interface HoldingBadge extends Tone {
  text: string;
}

const GREY: Tone = { fill: 'surfaceInput', ink: 'textSecondary' };
const GREEN: Tone = { fill: 'actionYes50', ink: 'actionYes700' };
const RED: Tone = { fill: 'actionNo50', ink: 'actionNo700' };

/** Which way an order goes. */
export const orderBadge = ({ tradeType }: OrderRow, t: TFunction): HoldingBadge =>
  tradeType === SELL ? { text: t('trading.sell'), ...RED } : { text: t('trading.buy'), ...GREEN };

/**
 * A story added to ClosedStory without an entry here fails to compile.
 */
const STORIES = {
  exited: { text: 'trading.sold', tone: GREY },
  partial_realization: { text: 'portfolio.partialSold', tone: GREY },
  won: { text: 'portfolio.won', tone: GREEN },
  lost: { text: 'portfolio.lost', tone: RED },
} as const satisfies Record<ClosedStory, { text: TextKey; tone: Tone }>;

/** How a closed market ended for the user. */
export function closedBadge(
  { representative, closedStory, intentBadge }: ClosedHolding,
  t: TFunction,
): HoldingBadge {
  // Comes first, so a voided market reads as voided even where the user had sold.
  if (isVoidedInPosition(representative.marketStatus)) return { text: t('portfolio.voided'), ...GREY };
  const { text, tone } = STORIES[closedStory];
  // Tones are compared by identity: this works because STORIES holds the GREY object itself, and a
  // copy with equal tokens wouldn't match.
  if (intentBadge === 'sell') return { text: t('trading.sold'), ...(tone === GREY ? GREY : RED) };
  return { text: t(text), ...tone };
}
