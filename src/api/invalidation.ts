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

let depth = 0;
const pending = new Map<string, QueryTag>();
let timer: ReturnType<typeof setTimeout> | undefined;

function flush() {
  timer = undefined;
  const tags = [...pending.values()];
  pending.clear();
  if (tags.length > 0) store.dispatch(userApi.util.invalidateTags(tags));
}

function invalidate(...tags: QueryTag[]) {
  if (depth === 0) {
    store.dispatch(userApi.util.invalidateTags(tags));
    return;
  }
  for (const tag of tags) pending.set(`${tag.type}:${tag.id ?? ''}`, tag);
  timer ??= setTimeout(flush, COALESCE_MS);
}

/**
 * What `change` makes stale at once is gathered for a moment and goes stale together, so that a burst of events
 * fetches each list once.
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
export function invalidatePortfolioAllQueries(): void {
  invalidatePortfolioDashboardQueries();
  invalidatePortfolioPositionsQueries();
  invalidatePortfolioEarningsQueries();
  invalidatePortfolioSummaryQueries();
  invalidatePortfolioActivityQueries();
}

export const invalidateTradingListOrdersQueries = () => lists(TAG.Orders);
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
  'portfolio.positions': invalidatePortfolioPositionsQueries,
  'portfolio.activity': invalidatePortfolioActivityQueries,
  'portfolio.all': invalidatePortfolioAllQueries,
  'trading.listOrders': invalidateTradingListOrdersQueries,
  'casino.myRounds': invalidateCasinoMyRounds,
  'affiliate.celebration': invalidateAffiliateCelebration,
};

type Label = keyof typeof INVALIDATORS;

/** What goes stale with each event. */
export const USER_EVENT_INVALIDATION_LABELS: Readonly<Record<string, readonly Label[]>> = {
  ORDER_PLACED: ['wallet', 'portfolio.bundle', 'trading.listOrders'],
  ORDER_MATCHED: ['wallet', 'portfolio.bundle', 'portfolio.positions', 'trading.listOrders'],
  ORDER_CANCELLED: ['wallet', 'portfolio.bundle', 'portfolio.activity'],
  ORDER_EXPIRED: ['wallet', 'portfolio.bundle', 'portfolio.activity'],
  FUNDS_RECEIVED: ['wallet', 'portfolio.bundle', 'portfolio.activity'],
  FUNDS_SPENT: ['wallet', 'portfolio.activity'],
  FUNDS_LOCKED: ['wallet', 'portfolio.bundle'],
  FUNDS_UNLOCKED: ['wallet', 'portfolio.bundle', 'portfolio.activity'],
  SETTLEMENT_CREDIT: ['wallet', 'portfolio.all', 'trading.listOrders', 'casino.myRounds'],
  DEPOSIT_CONFIRMED: ['wallet', 'portfolio.bundle', 'portfolio.activity'],
  REFERRAL_BONUS_CREDIT: ['wallet', 'portfolio.activity'],
  BONUS_CREDIT: ['wallet', 'portfolio.activity'],
  CASINO_BET_SETTLED: ['wallet', 'casino.myRounds'],
  AUTOMATION_TRIGGERED: ['wallet', 'portfolio.bundle', 'portfolio.positions', 'trading.listOrders'],
  AUTOMATION_FAILED: ['wallet', 'portfolio.bundle', 'portfolio.positions'],
  AFFILIATE_APPROVED: ['affiliate.celebration'],
};

const FALLBACK: readonly Label[] = ['wallet', 'portfolio.all'];

/** Its list of orders too, although the labels do not name it. */
const ENDS_ORDER = ['ORDER_CANCELLED', 'ORDER_EXPIRED'];

const labelsOf = (eventType: string) =>
  Object.hasOwn(USER_EVENT_INVALIDATION_LABELS, eventType)
    ? USER_EVENT_INVALIDATION_LABELS[eventType]
    : undefined;

export const userEventInvalidationLabels = (eventType: string): readonly Label[] | 'fallback' =>
  labelsOf(eventType) ?? 'fallback';

export function invalidateAfterUserEvent(eventType: string): void {
  const labels = labelsOf(eventType);
  withCoalescedInvalidations(() => {
    for (const label of labels ?? FALLBACK) INVALIDATORS[label]();
    if (ENDS_ORDER.includes(eventType)) invalidateTradingListOrdersQueries();
    // A bet that nobody took at first is listed in its round from now on. Only an open table asks for that list.
    if (eventType === 'ORDER_MATCHED') invalidateCasinoMyRounds();
  });
}

/** Everything that an event of the user channel may have changed, for when some have been missed. */
export function invalidateAccountQueries(): void {
  withCoalescedInvalidations(() => {
    invalidateWalletQueries();
    invalidatePortfolioAllQueries();
    invalidateTradingListOrdersQueries();
    invalidate({ type: TAG.PlaceOrderContext });
    invalidateNotificationInbox();
    invalidateCasinoMyRounds();
  });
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
