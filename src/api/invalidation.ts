import { TAG, type QueryTag, type TagType, userApi } from '@/core/requestCache';
import { store } from '@/core/store';
import { closedPositionsRefreshRequested } from '@/core/store/ui';

/** Which cached server data goes stale together. Whoever changed something calls the operation that names it. */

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

const lists = (...types: TagType[]) => invalidate(...types.map((type) => ({ type, id: 'LIST' })));

export const invalidateWalletQueries = () => lists(TAG.Wallet);
export const invalidateAgentWalletRequestQueries = () => lists(TAG.WalletAgentRequests);
export const invalidateMeQueries = () => lists(TAG.MeProfile, TAG.MeRiskStatus);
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
  invalidate({ type: TAG.PlaceOrderContext, id: marketNo });
export const invalidateNotificationInbox = () => lists(TAG.Notifications);
export const invalidateCasinoMyRounds = () => invalidate({ type: TAG.CasinoMyRounds });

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
