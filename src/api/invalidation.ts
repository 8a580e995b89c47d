/**
 * Which cached server data goes stale together: after the user's own orders and payments, after the account's events,
 * and by its kind. A request that changes only what its own file reads names that tag itself.
 */
import { TAG, tagId, type QueryTag, type TagType, userApi } from '@/core/requestCache';
import { store } from '@/core/store';
import { closedPositionsRefreshRequested } from '@/core/store/ui';

const listsOf = (...types: TagType[]): QueryTag[] => types.map((type) => ({ type, id: 'LIST' }));
const ofMarket = (marketNo: string, ...types: TagType[]): QueryTag[] =>
  types.map((type) => ({ type, id: tagId(marketNo) }));

/** The lists of events by a video channel: every order moves the figures that its page shows. */
export const YOUTUBE_CHANNEL_EVENTS_TAG: QueryTag = { type: TAG.Events, id: 'YOUTUBE_CHANNEL' };

/** Without the orders: their list trails a placement, so whoever places an order has it read a little later. */
export const placeOrderInvalidateTags = (marketNo: string) => [
  ...ofMarket(marketNo, TAG.PlaceOrderContext, TAG.RetailBook, TAG.MarketDetail),
  ...listsOf(TAG.Wallet, TAG.PortfolioPositions, TAG.PortfolioBundle, TAG.PortfolioActivity, TAG.MeStats),
  YOUTUBE_CHANNEL_EVENTS_TAG,
];
export const cancelOrderInvalidateTags = (marketNo: string) => [
  ...ofMarket(marketNo, TAG.PlaceOrderContext, TAG.RetailBook),
  ...listsOf(TAG.Orders, TAG.Wallet, TAG.PortfolioBundle, TAG.PortfolioActivity),
];
export const automationInvalidateTags = (marketNo: string) => [
  ...ofMarket(marketNo, TAG.PlaceOrderContext),
  ...listsOf(TAG.PortfolioPositions),
];
export const walletRequestInvalidateTags = () => listsOf(TAG.WalletAgentRequests, TAG.Wallet);
export const transferAffiliateInvalidateTags = () => listsOf(TAG.Affiliate, TAG.Wallet);
export const claimReferralInvalidateTags = () => listsOf(TAG.Referrals, TAG.MeProfile, TAG.Wallet);
export const referralCodeInvalidateTags = () => listsOf(TAG.Referrals, TAG.MeProfile);

const PUBLIC_PROFILES: QueryTag = { type: TAG.PublicProfile };
export const profileInvalidateTags = () => [...listsOf(TAG.MeProfile), PUBLIC_PROFILES];
export const followInvalidateTags = () => [...listsOf(TAG.ProfileSocial, TAG.MeProfile), PUBLIC_PROFILES];
/** A profile shows whether one can copy the user, and whether one does. */
export const copyLeaderInvalidateTags = () => [...listsOf(TAG.CopyLeader), PUBLIC_PROFILES];
export const copySubscriptionInvalidateTags = () => [...listsOf(TAG.CopySubscriptions), PUBLIC_PROFILES];

/** The preferences hold the switch of each channel. */
export const notificationChannelInvalidateTags = () => listsOf(TAG.NotificationChannels, TAG.MePreferences);

const COALESCE_MS = 250;
/** So long at most while one event follows the other, as the fills of somebody who trades all evening. */
const LONGEST_PAUSE_MS = 4000;

let depth = 0;
const pending = new Map<string, QueryTag>();
let timer: ReturnType<typeof setTimeout> | undefined;
let flushedAtMs = 0;
let pauseMs = COALESCE_MS;

function flush() {
  timer = undefined;
  const tags = [...pending.values()];
  pending.clear();
  const goesOn = Date.now() - flushedAtMs < 2 * LONGEST_PAUSE_MS;
  pauseMs = goesOn ? Math.min(2 * pauseMs, LONGEST_PAUSE_MS) : COALESCE_MS;
  flushedAtMs = Date.now();
  if (tags.length > 0) store.dispatch(userApi.util.invalidateTags(tags));
}

function invalidate(...tags: QueryTag[]) {
  if (depth === 0) {
    store.dispatch(userApi.util.invalidateTags(tags));
    return;
  }
  for (const tag of tags) pending.set(`${tag.type}:${tag.id ?? ''}`, tag);
  const leftMs = Math.min(pauseMs, flushedAtMs + pauseMs - Date.now()); // the phone's clock may have been set back
  timer ??= setTimeout(flush, Math.max(COALESCE_MS, leftMs));
}

/**
 * What `change` makes stale at once is gathered for a moment and goes stale together, so that a burst of events
 * fetches each list once. The first events of a row show at once, those of a long one less and less often.
 */
export function withCoalescedInvalidations<Result>(change: () => Result): Result {
  depth += 1;
  try {
    return change();
  } finally {
    depth -= 1;
  }
}

const lists = (...types: TagType[]) => invalidate(...listsOf(...types));

export const invalidateWalletQueries = () => lists(TAG.Wallet);
export const invalidateAgentWalletRequestQueries = () => lists(TAG.WalletAgentRequests);
export const invalidateMeQueries = () => lists(TAG.MeProfile, TAG.MeRiskStatus);
export const invalidateRiskStatus = () => lists(TAG.MeRiskStatus);
/** An order was refused by the account's safety checks: it may be restricted now, and its money held. */
export const invalidateAfterRiskRejection = () => lists(TAG.MeRiskStatus, TAG.PortfolioBundle);
/** All that the pages of users show. */
export const invalidateProfilePages = () =>
  invalidate(
    PUBLIC_PROFILES,
    { type: TAG.ProfileStats },
    { type: TAG.ProfilePlHistory },
    { type: TAG.ProfilePositions },
  );
export const invalidateMarketFilters = () => lists(TAG.MarketFilters);
/** What copied trades have paid their leader. */
export const invalidateCopyEarnings = () => lists(TAG.CopyLeader);
export const invalidateAffiliateQueries = () => lists(TAG.Affiliate);
export const invalidateAffiliateCelebration = () =>
  invalidate({ type: TAG.Affiliate, id: 'CELEBRATION' }, { type: TAG.Affiliate, id: 'LIST' });

export const invalidatePortfolioDashboardQueries = () => lists(TAG.PortfolioBundle);
export function invalidatePortfolioPositionsQueries(): void {
  store.dispatch(closedPositionsRefreshRequested());
  lists(TAG.PortfolioPositions);
}
export const invalidatePortfolioEarningsQueries = () => lists(TAG.PortfolioEarnings);
export const invalidatePortfolioSummaryQueries = () => lists(TAG.PortfolioSummary);
export const invalidatePortfolioActivityQueries = () => lists(TAG.PortfolioActivity);
/** Without the list of closed positions, which grows page by page. */
function invalidatePortfolioLists() {
  invalidatePortfolioDashboardQueries();
  lists(TAG.PortfolioPositions);
  invalidatePortfolioEarningsQueries();
  invalidatePortfolioSummaryQueries();
  invalidatePortfolioActivityQueries();
}
export function invalidatePortfolioAllQueries(): void {
  store.dispatch(closedPositionsRefreshRequested());
  invalidatePortfolioLists();
}

export const invalidateTradingListOrdersQueries = () => lists(TAG.Orders);
/** Only the lists that grow page by page, which tell what each order is worth now. */
export const invalidateOrderPages = () => invalidate({ type: TAG.Orders, id: 'PAGES' });
export const invalidatePlaceOrderContext = (marketNo: string) =>
  invalidate({ type: TAG.PlaceOrderContext, id: tagId(marketNo) });
export const invalidateMarketTrades = (marketNo: string) =>
  invalidate(...ofMarket(marketNo, TAG.MarketTrades));
export const invalidateMarketBook = (marketNo: string) =>
  invalidate(...ofMarket(marketNo, TAG.RetailBook, TAG.MarketTrades));
export const invalidateMarketHistory = (marketNo: string) =>
  invalidate(...ofMarket(marketNo, TAG.MarketPriceHistory));
export const invalidateNotificationInbox = () => lists(TAG.Notifications);
export const invalidateCasinoMyRounds = () => invalidate({ type: TAG.CasinoMyRounds });

const INVALIDATORS = {
  wallet: invalidateWalletQueries,
  'portfolio.bundle': invalidatePortfolioDashboardQueries,
  'portfolio.activity': invalidatePortfolioActivityQueries,
};

type Label = keyof typeof INVALIDATORS;

/** They come beside other events, which make the rest of the account stale. */
export const USER_EVENT_INVALIDATION_LABELS: Readonly<Record<string, readonly Label[]>> = {
  FUNDS_SPENT: ['wallet', 'portfolio.activity'],
  FUNDS_LOCKED: ['wallet', 'portfolio.bundle'],
  FUNDS_UNLOCKED: ['wallet', 'portfolio.bundle', 'portfolio.activity'],
};

/** What goes stale with an event; "fallback" stands for all of the account. */
export const userEventInvalidationLabels = (eventType: string): readonly Label[] | 'fallback' =>
  Object.hasOwn(USER_EVENT_INVALIDATION_LABELS, eventType)
    ? (USER_EVENT_INVALIDATION_LABELS[eventType] ?? 'fallback')
    : 'fallback';

/** No position closes with them, so whoever reads on in the list of closed ones isn't sent back to its start. */
const CLOSES_NO_POSITION = [
  'ORDER_PLACED',
  'ORDER_CANCELLED',
  'ORDER_EXPIRED',
  'FUNDS_RECEIVED',
  'DEPOSIT_CONFIRMED',
  'REFERRAL_BONUS_CREDIT',
  'BONUS_CREDIT',
  'USER_FOLLOWED',
  'AFFILIATE_APPROVED',
];

/** Beside the account. After any other event these pages would be asked for again under their reader, for nothing. */
const ALSO_STALE = new Map([
  ['BONUS_CREDIT', invalidateCopyEarnings],
  ['USER_FOLLOWED', () => invalidate(...followInvalidateTags())],
  ['AFFILIATE_APPROVED', invalidateAffiliateCelebration],
]);

export function invalidateAfterUserEvent(eventType: string): void {
  const labels = userEventInvalidationLabels(eventType);
  withCoalescedInvalidations(() => {
    if (labels !== 'fallback') for (const label of labels) INVALIDATORS[label]();
    else if (CLOSES_NO_POSITION.includes(eventType)) invalidateAccountLists();
    else invalidateAccountQueries();
    ALSO_STALE.get(eventType)?.();
  });
}

function invalidateAccountLists() {
  invalidateWalletQueries();
  invalidatePortfolioLists();
  invalidateTradingListOrdersQueries();
  invalidate({ type: TAG.PlaceOrderContext });
  lists(TAG.Referrals);
  invalidateNotificationInbox();
  invalidateCasinoMyRounds();
}

/** Everything that an event of the user channel may have changed, for when some have been missed. */
export function invalidateAccountQueries(): void {
  store.dispatch(closedPositionsRefreshRequested());
  withCoalescedInvalidations(invalidateAccountLists);
}

/** What the server answers in the user's language. */
export const invalidateLocalizedCatalogTags = () =>
  lists(
    TAG.ActiveMarkets,
    TAG.Events,
    TAG.CatalogTopics,
    TAG.Cms,
    TAG.MeProfile,
    TAG.MePreferences,
    TAG.MeStats,
  );

/** For when all requests have failed for a while. */
export const invalidateEverything = () => invalidate(...Object.values(TAG).map((type) => ({ type })));
