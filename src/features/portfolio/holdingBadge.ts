import type { TFunction } from 'i18next';

import type { TextKey } from '@/i18n/types';
import { isVoidedInPosition } from '@/market/marketStatus';
import { isGenericYesNoLabel, shortenOutcomeLabel } from '@/market/outcomes';
import { sideNames } from '@/market/sides';
import type { DisplayMarket, PositionCard } from '@/market/types';
import type { ColorToken } from '@/theme/palette';

import type { ClosedStory } from './closedHoldings';

export interface BadgeInput extends Pick<DisplayMarket, 'eventTeams'> {
  position: Pick<PositionCard, 'title' | 'side' | 'outcomeLabel'>;
  isClosed?: boolean;
  /** The market's own. */
  marketStatus?: string | null;
  /** Which way an order goes, or that a closed market was sold. */
  intentBadge?: 'buy' | 'sell';
  closedStory?: ClosedStory;
  yesOutcomeLabel?: string | null;
  noOutcomeLabel?: string | null;
}

/** What the user holds or held, by the name of the outcome. */
export function sideLabel({ position, yesOutcomeLabel, noOutcomeLabel }: BadgeInput, t: TFunction): string {
  const own = position.outcomeLabel?.trim();
  if (own && !isGenericYesNoLabel(own)) return own;
  if (position.side === 'mixed') return t('common.mixed');
  const names = sideNames({ title: position.title, yesOutcomeLabel, noOutcomeLabel });
  return names[position.side] ?? t(`common.${position.side}`);
}

export const shortSideLabel = (input: BadgeInput, t: TFunction) =>
  shortenOutcomeLabel(sideLabel(input, t), input.eventTeams);

const STORIES = {
  exited: 'trading.sold',
  partial_realization: 'portfolio.partialSold',
  won: 'portfolio.won',
  lost: 'portfolio.lost',
} as const satisfies Record<ClosedStory, TextKey>;

function badgeText(input: BadgeInput, t: TFunction): string {
  const { isClosed, marketStatus, intentBadge, closedStory } = input;
  if (isVoidedInPosition(marketStatus)) return t('portfolio.voided');
  if (intentBadge === 'sell') return t(isClosed ? 'trading.sold' : 'trading.sell');
  if (intentBadge) return t('trading.buy');
  return closedStory ? t(STORIES[closedStory]) : shortSideLabel(input, t);
}

interface Tone {
  fill: ColorToken;
  ink: ColorToken;
}

const GREY: Tone = { fill: 'surfaceInput', ink: 'textSecondary' };
const GREEN: Tone = { fill: 'actionYes50', ink: 'actionYes700' };
const RED: Tone = { fill: 'actionNo50', ink: 'actionNo700' };

function badgeTone({ position: { side }, marketStatus, intentBadge, closedStory }: BadgeInput): Tone {
  if (isVoidedInPosition(marketStatus) || closedStory === 'exited' || closedStory === 'partial_realization')
    return GREY;
  if (intentBadge === 'sell' || closedStory === 'lost') return RED;
  if (intentBadge || closedStory || side === 'yes') return GREEN;
  return side === 'mixed' ? GREY : RED;
}

/** One or two words on what the row is: an order, a side, or how it ended. */
export const holdingBadge = (input: BadgeInput, t: TFunction) => ({
  text: badgeText(input, t),
  ...badgeTone(input),
});
