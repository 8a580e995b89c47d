/** A position that somebody shows to others: a card as a picture, and a link that leads to its market. */
import { readAmount, readTextOrNull, readTimeMs } from '@/core/read';
import { getShareOrigin } from '@/core/settings';
import { sideNames } from '@/market/sides';
import type { TradeSide } from '@/market/types';

export interface ShareTicket {
  marketNo: string;
  title: string;
  side: TradeSide | 'mixed';
  /** What was bought, in words: the outcome's name, or the side's. */
  sideLabel: string;
  /** Rupees. */
  invested: number;
  returns: number | null;
  imageUrl: string | null;
  /** The user name of whoever shares it. */
  handle: string | null;
  boughtAt: string | null;
  url: string;
}

/** Origin of every link that users send to others. */
export const SHARE_ORIGIN = getShareOrigin();

/** As a web form writes it. The phone's own `URLSearchParams` can't be relied on for this. */
function encodeField(text: string): string {
  const whole = text.replace(/[\uD800-\uDFFF]/gu, '\uFFFD'); // half an emoji, where a title was cut, can't be encoded
  return encodeURIComponent(whole)
    .replace(/[!'()~]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`)
    .replaceAll('%20', '+');
}

export function ticketShareUrl(ticket: Omit<ShareTicket, 'url'>): string {
  const { marketNo, title, side, sideLabel, invested, returns, boughtAt, handle, imageUrl } = ticket;
  const fields = [
    ['m', marketNo],
    ['q', title],
    ['s', side],
    ['l', sideLabel],
    ['c', invested.toFixed(2)],
    returns !== null && ['r', returns.toFixed(2)],
    boughtAt && ['b', boughtAt],
    handle && ['u', handle],
    imageUrl && ['i', imageUrl],
  ].filter((field) => Array.isArray(field));
  return `${SHARE_ORIGIN}/t?${fields.map(([key = '', value = '']) => `${key}=${encodeField(value)}`).join('&')}`;
}

interface TicketInput extends Pick<ShareTicket, 'marketNo' | 'invested' | 'sideLabel'> {
  position: { title: string; side?: ShareTicket['side'] | null };
  returns?: number | null;
  imageUrl?: string | null;
  handle?: string | null;
  boughtAt?: string | null;
}

export function buildShareTicket({
  position,
  returns = null,
  imageUrl = null,
  handle = null,
  boughtAt = null,
  ...rest
}: TicketInput): ShareTicket {
  const side = position.side ?? 'yes';
  const ticket = { ...rest, title: position.title, side, returns, imageUrl, handle, boughtAt };
  return { ...ticket, url: ticketShareUrl(ticket) };
}

/** Only a profit is worth showing. */
export const isShareableReturn = (value: unknown): value is number =>
  typeof value === 'number' && Number.isFinite(value) && value > 0;

/**
 * What a ticket link may say for itself. Anybody can write one, so its words and its picture aren't among it: they come
 * from the market that it names, with `ticketOfMarket`.
 */
export type TicketClaim = Omit<ShareTicket, 'title' | 'sideLabel' | 'imageUrl' | 'url'>;

/** What our servers say of the market. */
interface TicketMarket {
  title: string;
  imageUrl?: string | null;
  yesOutcomeLabel?: string | null;
  noOutcomeLabel?: string | null;
}

/** Letters, digits and underscores: no room for a sentence or an address. Old names are longer than new ones may be. */
const isUserName = (text: string) => /^\w{4,20}$/.test(text);

/** Null for a link that lacks its market or its title. */
export function parseTicketParams(params: Partial<Record<string, string | string[]>>): TicketClaim | null {
  const read = (key: string) => {
    const value = params[key];
    return readTextOrNull(Array.isArray(value) ? value[0] : value);
  };
  const marketNo = read('m');
  if (!marketNo || !read('q')) return null;
  const side = read('s');
  const returns = read('r');
  const handle = read('u');
  return {
    marketNo,
    side: side === 'no' || side === 'mixed' ? side : 'yes',
    invested: readAmount(read('c')),
    returns: returns === null ? null : readAmount(returns),
    handle: handle && isUserName(handle) ? handle : null,
    boughtAt: read('b'),
  };
}

/** The ticket to show for a link, in the words of its market; `words` are for one whose sides have no names. */
export function ticketOfMarket(
  claim: TicketClaim,
  market: TicketMarket,
  words: Record<TradeSide, string>,
): ShareTicket {
  const names = sideNames(market);
  const yes = names.yes ?? words.yes;
  const no = names.no ?? words.no;
  const sideLabel = { yes, no, mixed: `${yes} + ${no}` }[claim.side];
  return { ...claim, title: market.title, sideLabel, imageUrl: market.imageUrl ?? null, url: '' };
}

const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/** Mar 5, 2025, 8:37pm; the same in every language, for the picture goes to others. Empty without a time. */
export function formatBoughtAt(value: string | null | undefined): string {
  const timeMs = readTimeMs(value);
  if (timeMs === null) return '';
  const at = new Date(timeMs);
  const hour = at.getHours();
  const time = `${((hour + 11) % 12) + 1}:${String(at.getMinutes()).padStart(2, '0')}${hour < 12 ? 'am' : 'pm'}`;
  return `${MONTHS[at.getMonth()]} ${at.getDate()}, ${at.getFullYear()}, ${time}`;
}
