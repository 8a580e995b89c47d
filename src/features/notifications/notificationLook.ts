/** The icon and colour of an entry: what the server names, else what its words are about. */
import type { InboxNotification } from '@/api/notifications';
import { readText } from '@/core/read';
import type { ColorToken } from '@/theme/palette';
import type { IconName } from '@/ui/iconGlyphs';

export type NotifTint = InboxNotification['tint'];

/**
 * Icon first, then tint. An event missing here is not an error: the icon is then sought in the
 * hint and the words, and the tint is the server's.
 */
const EVENT_TYPES = new Map<string, [IconName, NotifTint]>([
  ['ORDER_MATCHED', ['markets', 'brand']],
  ['ORDER_CANCELLED', ['info', 'warn']],
  ['ORDER_EXPIRED', ['clock', 'warn']],
  ['AUTOMATION_TRIGGERED', ['markets', 'yes']],
  ['AUTOMATION_FAILED', ['info', 'no']],
  ['SETTLEMENT_CREDIT', ['wallet', 'yes']],
  ['DEPOSIT_CONFIRMED', ['arrowDownRt', 'yes']],
  ['WITHDRAWAL_COMPLETED', ['arrowUpRt', 'brand']],
  ['KYC_STATUS_CHANGED', ['info', 'warn']],
  ['REFERRAL_BONUS_CREDIT', ['award', 'brand']],
  ['USER_FOLLOWED', ['users', 'brand']],
  ['AFFILIATE_APPROVED', ['handshake', 'yes']],
  ['GAME_BET_WON', ['flame', 'yes']],
  ['GAME_BET_LOST', ['history', 'no']],
  ['GAME_BET_VOID', ['wallet', 'warn']],
]);

/** Servers old and new name icons after what happened, in every spelling. */
const ICON_KEYS: [IconName, string[]][] = [
  ['check', ['check']],
  [
    'arrowUpRt',
    [
      'arrowUpRt',
      'arrowuprt',
      'withdrawalCompleted',
      'price',
      'priceMove',
      'withdraw',
      'orderPlaced',
      'fundsSpent',
    ],
  ],
  ['arrowDownRt', ['arrowDownRt', 'arrowdownrt', 'depositConfirmed', 'deposit', 'fundsReceived']],
  ['clock', ['clock', 'close', 'closing', 'orderExpired']],
  ['info', ['info', 'kyc', 'orderCancelled']],
  ['flame', ['flame', 'market', 'marketing']],
  ['bell', ['bell']],
  ['wallet', ['wallet', 'settle', 'settlement', 'settlementCredit']],
  ['history', ['history']],
  ['markets', ['markets', 'orderMatched']],
  ['portfolio', ['portfolio']],
];
/**
 * Turned round into one lookup from spelling to icon. A spelling listed under two icons would
 * silently take the later one.
 */
const ICON_ALIASES = new Map(ICON_KEYS.flatMap(([icon, keys]) => keys.map((key) => [key, icon] as const)));

/** Sent where the server had nothing better to say. */
const GENERIC_ICON_KEYS = ['', 'bell', 'info', 'notification', 'default'];

/** "ORDER_MATCHED", "order-matched" and "OrderMatched" are all "orderMatched". */
function normalizeKey(text: string): string {
  // Text with a separator, or without any small letter, is taken for a constant. The empty string
  // passes too and stays empty.
  const isConstant = /[_-]/.test(text) || text === text.toUpperCase();
  // Only the first letter changes: "DepositConfirmed" becomes "depositConfirmed", its inner
  // capital kept.
  if (!isConstant) return text.charAt(0).toLowerCase() + text.slice(1);
  // Lower case must come first, since the pattern looks for a small letter or digit after the gap:
  // "PRICE_MOVE", "price_move", "priceMove".
  return text.toLowerCase().replace(/[_-]+([a-z0-9])/g, (_gap, next: string) => next.toUpperCase());
}

/**
 * The second try catches odd capitals, but only for names listed in small letters: "arrowUpRT" is
 * found as "arrowuprt".
 */
const iconOfKey = (key: string) => ICON_ALIASES.get(key) ?? ICON_ALIASES.get(key.toLowerCase());

/** The first line that fits decides. */
const ICON_WORDS: [RegExp, IconName][] = [
  [/referral|welcome bonus/, 'award'],
  [/follow/, 'users'],
  [/deposit|added to your balance|upi|wallet credit/, 'arrowDownRt'],
  [/withdraw|sent to bank|sent to your bank|debited/, 'arrowUpRt'],
  [/you won|bet refunded/, 'flame'],
  [/(?=.*round result).*(lost|stake)/s, 'history'],
  [/trade filled|order matched|filled \d/, 'markets'],
  [/payout|credited|settl|resolved|won/, 'wallet'],
  [/price moved|trading at|sharp|\+[\d.]+%/, 'arrowUpRt'],
  [/closing soon|closes in|expire|deadline|pending verification time/, 'clock'],
  [/kyc|verify aadhaar|verification pending|document/, 'info'],
  [/new market|are live|marketing|promo|cricket prop/, 'flame'],
  [/cancelled|canceled|failed|rejected/, 'info'],
];

type Looks = Pick<InboxNotification, 'title' | 'body' | 'icon' | 'metadata'>;

/**
 * Patterns tested against this must be in small letters. Title and body are joined, so a phrase
 * may also run from one into the other.
 */
export const notificationWords = ({ title, body }: Pick<Looks, 'title' | 'body'>) =>
  `${title} ${body}`.toLowerCase();

/**
 * Goes from the surest source to the vaguest: event type, specific hint, a name in the metadata,
 * the words, a generic hint, and last "info".
 */
export function resolveNotificationIcon(notification: Looks): IconName {
  const { icon, metadata } = notification;
  const byEvent = EVENT_TYPES.get(readText(metadata?.eventType));
  if (byEvent) return byEvent[0];

  const hint = normalizeKey(readText(icon));
  const hinted = iconOfKey(hint);
  // Judged by the hint and not by its icon: "kyc" also gives the info icon but is specific, so it
  // wins at once, while "info" itself has to wait.
  const isGeneric = GENERIC_ICON_KEYS.includes(hint);
  if (hinted && !isGeneric) return hinted;

  const { kind, type, notificationType, category } = metadata ?? {};
  // Only the first of the four that is not blank is tried. A kind of " " is passed over and the
  // category "SETTLEMENT" gives the wallet; a kind without an icon is not followed by the
  // category, but by the words.
  const named = [kind, type, notificationType, category].map(readText).find((text) => text !== '');
  const words = notificationWords(notification);
  // "bell" with "Deposit confirmed" takes the deposit arrow from the words; "bell" with "Hello"
  // matches no words and keeps the bell.
  return (
    (named && iconOfKey(normalizeKey(named))) ||
    ICON_WORDS.find(([form]) => form.test(words))?.[1] ||
    hinted ||
    'info'
  );
}

/**
 * Neither hint nor words play a part here. A matched order is "brand" even if the server sent
 * "no", and an event not in the table keeps the server's tint.
 */
export const resolveNotificationTint = ({
  tint,
  metadata,
}: Pick<InboxNotification, 'tint' | 'metadata'>): NotifTint =>
  EVENT_TYPES.get(readText(metadata?.eventType))?.[1] ?? tint;

/**
 * `satisfies` demands a pair for each tint and checks the colour names against the palette, so a
 * new tint does not compile until it has its colours here.
 */
export const notifIconChip = {
  yes: { background: 'actionYes50', icon: 'actionYes700' },
  no: { background: 'actionNo50', icon: 'actionNo700' },
  warn: { background: 'warning50', icon: 'warning700' },
  brand: { background: 'secondary50', icon: 'secondary700' },
} satisfies Record<NotifTint, Record<'background' | 'icon', ColorToken>>;
