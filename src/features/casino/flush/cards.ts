/** A card is a number from 0 to 51: four times its rank, from the two on, and its suit. */
import type { HistoryTone } from '../table/TableHistoryStrip';

const SUITS = ['♠', '♥', '♦', '♣'];
const COURT = ['J', 'Q', 'K', 'A'];

export const cardLabel = (card: number): string => {
  const rank = Math.floor(card / 4) + 2;
  return `${rank <= 10 ? rank : COURT[Math.min(rank, 14) - 11]}${SUITS[card % 4]}`;
};

export const isRedSuit = (label: string): boolean => /[♥♦]/.test(label);

export const FLUSH_HANDS = [
  'high_card',
  'pair',
  'flush',
  'straight',
  'three_of_a_kind',
  'straight_flush',
] as const;
export type FlushHand = (typeof FLUSH_HANDS)[number];

export const isFlushHand = (text: string): text is FlushHand => FLUSH_HANDS.some((hand) => hand === text);

export function flushHandForSlug(slug: string | null | undefined): FlushHand | null {
  const hand = slug?.startsWith('flush_') ? slug.slice('flush_'.length) : '';
  return isFlushHand(hand) ? hand : null;
}

export function flushHandTone(hand: string): HistoryTone {
  if (hand === 'straight_flush' || hand === 'three_of_a_kind') return 'gold';
  return hand === 'flush' || hand === 'straight' ? 'blue' : 'grey';
}

/** The hands on which one can bet, each with three cards that make it. */
export const EXAMPLES: Record<Exclude<FlushHand, 'high_card'>, readonly string[]> = {
  pair: ['5♠', '5♥', '2♣'],
  flush: ['2♠', '6♠', '10♠'],
  straight: ['4♣', '5♥', '6♠'],
  three_of_a_kind: ['8♠', '8♥', '8♦'],
  straight_flush: ['7♦', '8♦', '9♦'],
};
