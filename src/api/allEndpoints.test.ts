/** Every question and every write of the app, answered by real servers: what leaves here must be what they take. */
import { AsyncLocalStorage } from 'node:async_hooks';
import { readdirSync, readFileSync } from 'node:fs';

import { sendOtp, signOut, verifyOtp } from '@/auth/sessionOperations';
import { userApi } from '@/core/requestCache';
import { makeStore } from '@/core/store';

import type { Account } from '../../sandbox/accounts';
import { REGULAR_PHONE } from '../../sandbox/regular';
import { startServers, type Servers } from '../../sandbox/servers';
import { TEST_CODE } from '../../sandbox/sessions';
import type { ListedEvent, ListedMarket } from '../../sandbox/world';
import { lookupDepositCoupon } from './coupons';
import { placeOrderInvalidateTags } from './invalidation';
import { getLinkedBankSnapshot, loadLinkedBank, removeLinkedBank, saveLinkedBank } from './linkedBank';

// Loads the modules of this folder that add endpoints, so that they stand on userApi before the
// table below is compared with it. A new module joins by itself, and its endpoints then fail the
// first test until they have cases.
for (const file of readdirSync(__dirname)) {
  // Test files are left out because this one holds the searched text itself and would otherwise be
  // required again.
  const isTest = /\.test\.tsx?$/.test(file);
  if (!isTest && readFileSync(`${__dirname}/${file}`, 'utf8').includes('.injectEndpoints(')) {
    require(`./${file}`);
  }
}

/**
 * Set in beforeAll, long after the table of cases is built. That is why the cases read servers,
 * account and market inside functions and not as plain values.
 */
let servers: Servers;
let account: Account;
/** A market that the user has nothing to do with yet. */
let market: ListedMarket;
/**
 * One store for the cases and most tests after them, so whoever signed in last is the user for
 * whatever comes next.
 */
const store = makeStore();

/**
 * A loose view of an RTK Query endpoint: the cases pass arguments of many shapes by name, and a
 * result of type never is accepted by dispatch without a cast for each endpoint.
 */
interface Endpoint {
  name: string;
  initiate: (arg: unknown, options?: object) => never;
}
type Answer = { data?: unknown; error?: { status: number; data: unknown } };

const endpoints = userApi.endpoints as unknown as Record<string, Endpoint>;
/**
 * The React flavour of RTK Query gives a mutation a useMutation hook and a query another one, so
 * the hook tells the two apart without a list of names.
 */
const isWrite = (name: string) => 'useMutation' in endpoints[name]!;

/**
 * Sends one question or write through a store, the shared one unless another is passed. A failure
 * comes back as error instead of being thrown, so callers have to look at it.
 */
async function ask(name: string, arg: unknown, { dispatch } = store): Promise<Answer> {
  // Without forceRefetch a question asked before with the same argument could be answered from the
  // cache, and no request would reach the servers. A write has no such option.
  const asked = dispatch(
    endpoints[name]!.initiate(arg, isWrite(name) ? {} : { forceRefetch: true }),
  ) as Promise<Answer> & { unsubscribe?: () => void };
  const { data, error } = await asked;
  // Ends the subscription, since a question with a subscriber would be asked again whenever a
  // later write makes it stale. The answer itself stays in the store for a while, which the test
  // of stale tags needs. The call is optional because a write need not have it.
  asked.unsubscribe?.();
  return { data, error };
}

/** Which endpoint sends a request, and what becomes of its requests. */
interface Sender {
  /**
   * Method and address of each request, in the order of sending, so that equal entries are
   * repeats.
   */
  sent: string[];
  isOffline: boolean;
}
/**
 * Follows one call through its awaits and timers. Many endpoints are asked at the same time, and a
 * plain variable could not tell whose request is leaving.
 */
const sender = new AsyncLocalStorage<Sender>();
const send = globalThis.fetch;
/**
 * Requests passed on to the servers since this file was loaded, kept so that the sign-out test can
 * wait for those still on their way.
 */
const answers: Promise<unknown>[] = [];
// Stands in for fetch in the whole file: it notes the request, fails it if the sender is offline,
// and otherwise passes it on unchanged. afterAll puts the real one back.
globalThis.fetch = async (...request) => {
  // Undefined outside askAgain, and then the request is simply passed on without being counted.
  const asking = sender.getStore();
  asking?.sent.push(`${request[1]?.method} ${request[0] as string}`);
  // Thrown after the request was noted, so that failed tries count too. A TypeError is what fetch
  // itself rejects with when there is no connection.
  if (asking?.isOffline) throw new TypeError('Network request failed');
  const answer = send(...request);
  answers.push(answer);
  return answer;
};

/**
 * The code has to be sent before it can be verified, hence two awaited steps. Signing in replaces
 * nobody by itself; the tests sign the former user out first.
 */
const signIn = async (phone: string) => {
  await store.dispatch(sendOtp(phone));
  await store.dispatch(verifyOtp(TEST_CODE));
};

beforeAll(async () => {
  // Port 0 lets the system pick a free one, so the address is known only once the servers run.
  servers = await startServers({ port: 0, clock: 'still' });
  // The app's modules are loaded by now, so these addresses take effect only if they are read when
  // a request is made. They must be set before the sign-in, which is the first to need them.
  process.env.EXPO_PUBLIC_USER_API_BASE_URL = servers.url;
  process.env.EXPO_PUBLIC_PAY_API_BASE_URL = servers.url;
  process.env.EXPO_PUBLIC_REALTIME_WS_URL = servers.url;
  await signIn(REGULAR_PHONE);
  account = servers.world.accountOfPhone(REGULAR_PHONE)!;
  // An untouched market makes exact expectations possible: the one order in getOrders and the
  // three shares in getPortfolioPositions come from the cases alone. The user's account must be
  // known before the holders can be checked.
  market = [...servers.world.openMarkets()].findLast(({ holders }) => !holders.has(account))!;
});
afterAll(async () => {
  // Signing out still talks to the servers, so they are stopped last.
  await store.dispatch(signOut());
  globalThis.fetch = send;
  await servers.stop();
});

/**
 * Amounts are whole paise in the servers' world and text in rupees in many answers: 1234 becomes
 * '12.34', and 50 becomes '0.50'.
 */
const rupees = (paise: number) => (paise / 100).toFixed(2);
/**
 * The first event of that type. The cases count on there being one, as the result is not checked
 * for undefined.
 */
const eventOf = (eventType: string) =>
  [...servers.world.events.values()].find((event) => event.eventType === eventType)! as ListedEvent;
const leader = () => servers.world.accounts.find(({ username }) => username === 'nisha_reads_pitches')!;
const friend = () => servers.world.accounts.find(({ username }) => username === 'kabir_shah')!;
/**
 * Matches whatever is neither null nor undefined, so it also proves that a row or field is there.
 */
const some = expect.anything();
/**
 * A string with at least one character; an empty one does not pass.
 */
const text = expect.stringMatching(/./);
const number = expect.any(Number);
const picture = expect.stringMatching(/^http:/);

/** A list that holds such a row, perhaps among others. */
const has = (row: object) => expect.arrayContaining([expect.objectContaining(row)]);

/** What earlier cases brought about, for the later ones to ask for. */
const made: Record<
  'orderId' | 'saleId' | 'automationNo' | 'filterId' | 'copyId' | 'noticeId' | 'day',
  string
> = {
  orderId: '',
  saleId: '',
  automationNo: '',
  filterId: '',
  copyId: '',
  noticeId: '',
  day: '',
};
/**
 * Turns the id into text, whether it came as a number or a string. A missing field would become
 * the word 'undefined', not an error.
 */
const idOf = (row: unknown, name = 'id') => String((row as Record<string, unknown>)[name]);

/**
 * Builds a limit order for the yes side of the chosen market. The cases buy with tradeType 1 and
 * sell with 2.
 */
const order = (tradeType: 1 | 2, limitPrice: string, shares: number) => ({
  body: {
    marketNo: market.marketNo,
    outcomeId: `${market.marketNo}-yes`,
    tradeType,
    orderType: 'limit',
    limitPrice,
    shares,
    expiryType: 'gtc',
    expiresAt: null,
  },
  header: { 'Idempotency-Key': `key-${tradeType}-${limitPrice}-${shares}` },
});
const ofMarket = () => ({ marketNo: market.marketNo, query: { limit: 5, offset: 0 } });

/**
 * One endpoint's argument, expected answer and leftover. Without ask the argument is undefined. An
 * ask may also be async and prepare things first, such as placing the order that is to be
 * cancelled.
 */
interface Case {
  ask?: () => unknown;
  /** What must stand in the record that the app reads. */
  holds: () => unknown;
  /** Remembers an id for the cases after it. */
  keep?: (data: never) => void;
}

/** In this order: a write comes before the question that shows what it did. */
const CASES: Record<string, Case> = {
  getWallet: {
    // The expectation comes from the servers' own account, not from a fixed sum, and is read after
    // the answer has arrived.
    holds: () => ({
      wallets: has({ walletType: 'deposited', balance: rupees(account.available.deposited) }),
      payments: { withdrawalFeePercent: 2 },
    }),
  },
  getWalletLedger: { ask: () => ({ limit: 3 }), holds: () => ({ total: account.ledger.length }) },
  createAgentWalletRequest: {
    ask: () => ({ amountMinor: 50_000 }),
    holds: () => ({ status: 'pending', amountMinor: 50_000 }),
  },
  getAgentWalletRequests: { holds: () => ({ data: has({ status: 'pending', amountMinor: 50_000 }) }) },
  getWalletMovementsInfinite: {
    ask: () => ({ kind: 'withdraw', status: 'approved' }),
    holds: () => ({ data: has({ kind: 'withdraw', status: 'approved', feeMinor: number }), total: number }),
  },

  getPlaceOrderContext: {
    ask: () => market.marketNo,
    holds: () => ({
      ok: true,
      data: { status: 'open', outcomes: has({ id: `${market.marketNo}-yes` }) },
      wallets: has({ walletType: 'deposited', balanceMinor: account.available.deposited }),
      retailBook: { yesLevels: has({ price: text }) },
    }),
  },
  placeOrder: {
    // Buying at the price of the first ask lets the order match at once, hence 5 matched shares
    // and not an order left waiting.
    ask: () => order(1, rupees(market.asks[0]!.yesPrice), 5),
    holds: () => ({ ok: true, orderId: text, matchedShares: 5 }),
    // The next cases look up this very order, so placeOrder has to stand before them.
    keep: (data) => (made.orderId = idOf(data, 'orderId')),
  },
  getOrders: {
    ask: () => ({ marketNo: market.marketNo, limit: 5, offset: 0 }),
    // An array inside toMatchObject must agree in length, so this says that there is exactly one
    // order in the market. It holds because the sale and the cancelled orders are placed by later
    // cases.
    holds: () => ({
      data: [{ orderId: made.orderId, marketTitle: market.title, status: 3, shares: 5 }],
      total: 1,
    }),
  },
  getOrdersInfinite: {
    ask: () => ({ marketNo: market.marketNo, limit: 5, offset: 0 }),
    holds: () => ({ data: [{ orderId: made.orderId }], total: 1 }),
  },
  getOrderMatches: {
    ask: () => made.orderId,
    holds: () => ({ data: [{ tradeId: text, matchedShares: 5 }] }),
  },
  attachAutomations: {
    ask: () => ({
      marketNo: market.marketNo,
      outcomeId: `${market.marketNo}-yes`,
      bookProfit: { price: '9.98', shares: 2 },
    }),
    holds: () => ({ ok: true }),
    // The number is taken from the servers' world, where the newest automation is the last one of
    // the market, and not from the answer.
    keep: () => (made.automationNo = market.automations.at(-1)!.automationNo),
  },
  patchAutomation: {
    // Spreading made hands over automationNo; the other remembered ids travel along without being
    // needed here.
    ask: () => ({ ...made, marketNo: market.marketNo, body: { price: '9.97', shares: 1 } }),
    holds: () => ({ ok: true }),
  },
  cancelAutomation: { ask: () => ({ ...made, marketNo: market.marketNo }), holds: () => ({ ok: true }) },
  getSellProfitForOrders: {
    // Sells 2 of the 5 shares at the first bid, so that there is a profit to ask about. Inside
    // such a method the word ask still means the function above, as a method does not bind its own
    // name.
    async ask() {
      const sale = order(2, rupees(market.bids[0]!.yesPrice), 2);
      const { data } = await ask('placeOrder', sale);
      return [idOf(data, 'orderId')];
    },
    holds: () => ({ sellProfit: { principalMinor: number, status: text } }),
  },
  getSellProfitForMarket: { ask: () => market.marketNo, holds: () => ({ sellProfit: { status: text } }) },
  cancelOrder: {
    // A bid of one paisa is meant to stay unmatched, since there must be something open left to
    // cancel.
    async ask() {
      const { data } = await ask('placeOrder', order(1, '0.01', 3));
      return { orderId: idOf(data, 'orderId'), marketNo: market.marketNo };
    },
    holds: () => ({ ok: true }),
  },
  batchCancelOrders: {
    async ask() {
      const { data } = await ask('placeOrder', order(1, '0.01', 4));
      return { orderIds: [idOf(data, 'orderId')], marketNo: market.marketNo };
    },
    holds: () => ({ cancelled: 1 }),
  },

  getPortfolioBundle: {
    holds: () => ({ userId: String(account.id), wallet: { balance: text }, summary: { invested: text } }),
  },
  getPortfolioEarnings: { holds: () => ({ ok: true, cashFlow: { availableWinnings: text } }) },
  getPortfolioSummary: { holds: () => ({ userId: String(account.id), portfolioValue: text }) },
  getPortfolioPositions: {
    ask: () => ({ status: 'open', marketNo: market.marketNo }),
    // 5 shares bought less 2 sold leaves 3. The cancelled orders for 3 and 4 shares add nothing,
    // and a change to any of these amounts must be carried over to here.
    holds: () => ({ positions: [{ marketNo: market.marketNo, outcomeKey: 'yes', netShares: '3' }] }),
  },
  getPortfolioClosedPositionsInfinite: {
    ask: () => ({ status: 'closed', limit: 3 }),
    // Three entries because the limit is 3, and the cursor '3' says where the next page starts.
    holds: () => ({ positions: [some, some, { closeReason: text, totalReturns: text }], nextCursor: '3' }),
  },
  getPortfolioActivity: {
    ask: () => ({ limit: 10 }),
    holds: () => ({
      items: has({ category: 'trade', ref: expect.objectContaining({ marketNo: market.marketNo }) }),
    }),
  },
  getPortfolioActivityInfinite: {
    ask: () => ({ limit: 2, offset: 0 }),
    // The length is read when the answer is checked, so entries that the earlier orders added are
    // counted as well.
    holds: () => ({ items: [some, some], total: account.ledger.length }),
  },

  getMarketDetailBundle: {
    ask: () => market.marketNo,
    holds: () => ({ data: { detail: { title: market.title }, retailBook: some, trades: { ok: true } } }),
  },
  addBookmark: { ask: () => market.marketNo, holds: () => ({ ok: true }) },
  getMarketDetail: {
    ask: () => market.marketNo,
    // isBookmarked is true only between addBookmark and removeBookmark, so this case and
    // listBookmarks have to stay between the two.
    holds: () => ({
      data: { marketNo: market.marketNo, isBookmarked: true, outcomes: [{ outcomeKey: 'yes' }, some] },
    }),
  },
  listBookmarks: { ask: () => ({ limit: 10 }), holds: () => ({ data: has({ title: market.title }) }) },
  removeBookmark: { ask: () => market.marketNo, holds: () => ({ ok: true }) },
  getRetailOrderbook: {
    ask: () => market.marketNo,
    holds: () => ({ ok: true, data: { bestExecutable: { buyYes: { price: text, qty: number } } } }),
  },
  getMarketTrades: { ask: ofMarket, holds: () => ({ data: has({ tradeId: text, matchedPrice: text }) }) },
  getMarketPriceHistory: { ask: ofMarket, holds: () => ({ data: has({ tsUnix: number, chance: number }) }) },
  getMarketYesPriceHistory: {
    ask: ofMarket,
    holds: () => ({ marketNo: market.marketNo, points: has({ t: number, v: number }) }),
  },
  listActiveMarkets: {
    ask: () => ({ marketNos: market.marketNo }),
    holds: () => ({ data: [{ marketNo: market.marketNo, eventNo: market.event.eventNo }], total: 1 }),
  },
  listActiveMarketsInfinite: {
    ask: () => ({ limit: 3, offset: 0 }),
    holds: () => ({ data: [some, some, some] }),
  },
  listEvents: {
    ask: () => ({ eventType: 'cricket', fields: 'compact', limit: 3 }),
    holds: () => ({ data: has({ eventType: 'cricket', cricketScore: some, referencedMarkets: some }) }),
  },
  listEventsInfinite: {
    ask: () => ({ youtubeChannel: 'UCgullylab', limit: 1, offset: 0 }),
    // One row for a limit of 1, while total counts both events of the channel, in agreement with
    // eventCount in getYoutubeChannels.
    holds: () => ({ data: [{ metadata: { channelId: 'UCgullylab' } }], total: 2 }),
  },
  getEventDetail: {
    ask: () => eventOf('football').eventNo,
    holds: () => ({
      data: { football: { lineups: { home: { starters: some } } }, markets: has({ marketNo: text }) },
    }),
  },
  getEventLiveStats: { ask: () => eventOf('youtube').eventNo, holds: () => ({ data: { value: number } }) },
  getEventLiveStatsHistory: {
    ask: () => eventOf('youtube').eventNo,
    holds: () => ({ data: has({ value: number }) }),
  },
  getEventMetadata: {
    ask: () => 'crypto',
    holds: () => ({ data: has({ metadata: expect.objectContaining({ type: 'hourly' }) }) }),
  },
  getEventMarketCategories: {
    ask: () => eventOf('cricket').eventNo,
    holds: () => has({ slug: 'match_winner', label: 'Winner' }),
  },

  getCatalogTopics: { holds: () => ({ data: has({ slug: 'cricket', iconUrl: picture }) }) },
  getCatalogEventTypes: { holds: () => ({ data: has({ eventType: 'weather', isActive: true }) }) },
  searchCatalogTagsInfinite: {
    ask: () => ({ search: 'crick', limit: 5, offset: 0 }),
    holds: () => ({ data: has({ slug: 'cricket' }), total: number }),
  },
  getMarketCategories: {
    ask: () => 'cricket',
    holds: () => has({ slug: 'match_winner', sortOrder: number }),
  },
  getMarketFacets: {
    ask: () => 'cricket',
    holds: () => has({ key: 'over', values: has({ marketCount: number }) }),
  },
  getCmsScreen: {
    ask: () => 'mobile_home',
    holds: () => ({ sections: has({ type: 'category_chips', chips: has({ tagSlug: 't20' }) }) }),
  },
  getWeatherCities: { holds: () => has({ name: 'Chennai', openMarketCount: 3, weather: some }) },
  getYoutubeChannels: { holds: () => has({ channelId: 'UCgullylab', eventCount: 2 }) },
  getYoutubeChannel: {
    ask: () => 'UCgullylab',
    holds: () => ({ name: 'Gully Lab', subscriberCount: number }),
  },
  getFootballTournaments: {
    holds: () => ({ tournaments: has({ name: 'Nations Cup' }), futuresCount: 2, liveCount: number }),
  },
  getCricketFilters: {
    holds: () => ({
      tournaments: has({ openMarketCount: number }),
      formats: has({ format: 'T20' }),
      teams: some,
    }),
  },
  getFootballTeams: { holds: () => has({ shortName: text, eventCount: number }) },
  getTennisPlayers: { holds: () => has({ teamId: text, shortName: expect.stringMatching(/^[a-z]{2}$/) }) },

  getCasinoLobby: { holds: () => ({ data: { games: has({ game: 'dice', roundSeconds: 60 }) } }) },
  getCasinoRound: {
    ask: () => 'dice',
    holds: () => ({
      data: {
        metadata: { game: 'dice', currentRound: { roundNo: text } },
        markets: has({ categorySlug: 'sum_gt_7', retailBook: some, outcomes: [some, some] }),
      },
    }),
  },
  getCasinoRounds: {
    ask: () => ({ game: 'dice', limit: 2 }),
    holds: () => ({ data: [{ sum: number }, some] }),
  },
  getCasinoMyRounds: {
    async ask() {
      // Takes the first market of the dice event, the one that the expected slug belongs to.
      const [bet] = [...servers.world.events.values()].find(
        ({ metadata }) => metadata.game === 'dice',
      )!.markets;
      const { body, header } = order(1, rupees(bet!.asks[0]!.yesPrice), 10);
      // order() writes for the market chosen at the start, so both fields are replaced to point
      // the bet at the dice round.
      const ofBet = { marketNo: bet!.marketNo, outcomeId: `${bet!.marketNo}-yes` };
      await ask('placeOrder', { body: { ...body, ...ofBet }, header });
      return { game: 'dice' };
    },
    // Under 24 older rounds.
    holds: () => ({
      data: has({ bets: [expect.objectContaining({ slug: 'sum_gt_7', shares: 10, status: 'filled' })] }),
      total: 25,
    }),
  },

  patchMeProfile: { ask: () => ({ bio: 'Here for the cricket.' }), holds: () => ({ data: some }) },
  getMeProfile: {
    // The bio is what patchMeProfile has just written, which proves that the change was stored and
    // not merely accepted.
    holds: () => ({ data: { userNo: account.userNo, bio: 'Here for the cricket.', followerCount: 17 } }),
  },
  patchMePreferences: { ask: () => ({ marketingSummaries: true }), holds: () => ({ ok: true }) },
  getMePreferences: { holds: () => ({ data: { locale: 'en', marketingSummaries: true } }) },
  getMeStats: { holds: () => ({ volume: text, predictionsCount: number, accuracyPct: number }) },
  getMePlHistory: { ask: () => ({ period: '1M' }), holds: () => ({ period: '1M', points: some }) },
  getMeRiskStatus: { holds: () => ({ active: false, severity: 'none' }) },
  getNotifications: {
    ask: () => ({ limit: 5 }),
    holds: () => ({ data: has({ title: 'Order filled', readAt: null }), unreadCount: number }),
    // Remembers the first notice of the list, whatever its title, for markNotificationRead. Both
    // cases that mark notices as read come later, as an unread one is expected here.
    keep: ({ data }: { data: object[] }) => (made.noticeId = idOf(data[0])),
  },
  markNotificationRead: { ask: () => made.noticeId, holds: () => ({ ok: true }) },
  markAllNotificationsRead: { holds: () => ({ ok: true }) },

  startEmailChannel: { ask: () => 'ravi@example.in', holds: () => ({ sentTo: 'ravi@example.in' }) },
  confirmEmailChannel: {
    // The code that startEmailChannel made is read from the servers, in place of opening a mail.
    // It does not exist before that case has run.
    ask: () => servers.sessions.codeFor('link ravi@example.in'),
    holds: () => ({ ok: true }),
  },
  unsubscribeEmailChannel: {
    ask: () => servers.sessions.codeFor('link ravi@example.in'),
    holds: () => ({ ok: true }),
  },
  startTelegramChannel: { holds: () => ({ code: expect.stringMatching(/^\d{6}$/), url: text }) },
  getNotificationChannels: {
    // A plain list, so exactly these two channels in this order. Email was confirmed above, while
    // telegram was started and left at that.
    holds: () => [
      { channel: 'email', status: 'linked', enabled: true },
      { channel: 'telegram', status: 'pending' },
    ],
  },
  unlinkNotificationChannel: { ask: () => 'email', holds: () => ({ ok: true }) },

  createMarketFilter: {
    ask: () => ({ name: 'Evening' }),
    // A filter made from a name alone is a list of chosen markets; one made with criteria, as in
    // updateSavedSearch, is of kind query.
    holds: () => ({ name: 'Evening', kind: 'list' }),
    keep: (data) => (made.filterId = idOf(data)),
  },
  renameMarketFilter: { ask: () => ({ id: made.filterId, name: 'Night' }), holds: () => ({ name: 'Night' }) },
  toggleMarketInFilter: {
    ask: () => ({ id: made.filterId, marketNo: market.marketNo, add: true }),
    holds: () => ({ marketNos: [market.marketNo] }),
  },
  getMarketFilters: { holds: () => has({ id: made.filterId, name: 'Night', marketNos: [market.marketNo] }) },
  updateSavedSearch: {
    async ask() {
      // Nothing deletes this second filter. The last test looks for 'Rain' after a new sign-in, so
      // the name must stay the same there and here.
      const { data } = await ask('createMarketFilter', { name: 'Rain', criteria: { v: 1, q: 'rain' } });
      return { id: idOf(data), criteria: { v: 1, eventType: 'weather' } };
    },
    holds: () => ({ kind: 'query', criteria: { eventType: 'weather' } }),
  },
  deleteMarketFilter: { ask: () => made.filterId, holds: () => made.filterId },

  followProfile: { ask: () => friend().userNo, holds: () => ({ following: true }) },
  getPublicProfile: {
    ask: () => ({ username: 'kabir_shah' }),
    holds: () => ({ userNo: friend().userNo, isFollowing: true, activeTrader: true, joinedAt: text }),
  },
  getProfileSocialInfinite: {
    ask: () => ({ userNo: friend().userNo, kind: 'followers', limit: 1, offset: 0 }),
    // With a limit of 1 the user must be the first follower listed, which depends on followProfile
    // before and unfollowProfile after this case.
    holds: () => ({ items: [{ userNo: account.userNo }], total: number }),
  },
  unfollowProfile: { ask: () => friend().userNo, holds: () => ({ following: false }) },
  getProfileStats: { ask: () => leader().userNo, holds: () => ({ volume: text, accuracyPct: number }) },
  getProfilePlHistory: {
    ask: () => ({ userNo: leader().userNo, period: 'ALL' }),
    holds: () => ({ summary: { amount: number, period: 'ALL' } }),
  },
  getProfileClosedPositions: {
    ask: () => leader().userNo,
    holds: () => ({ positions: has({ closeReason: 'settled' }), summary: { totalReturns: text } }),
  },
  getProfileTrades: {
    ask: () => leader().userNo,
    holds: () => ({ items: has({ side: 'buy', marketTitle: text }) }),
  },
  getLeaderboard: {
    ask: () => ({ period: 'week', sort: 'volume', limit: 3 }),
    holds: () => ({
      entries: [{ rank: 1, userNo: text }, some, some],
      you: { userNo: account.userNo, rank: number },
    }),
  },

  upsertCopyLeader: {
    ask: () => ({ enabled: true, commissionBps: 700 }),
    holds: () => ({ optedIn: true, commissionBps: 700 }),
  },
  getCopyLeader: { holds: () => ({ enabled: true, commissionBps: 700 }) },
  getCopyLeaderStats: { holds: () => ({ totalCopiers: 8 }) },
  upsertCopySubscription: {
    ask: () => ({
      leaderUserNo: leader().userNo,
      mirrorBps: 500,
      maxNotionalMinor: 10_000,
      eventTypes: ['cricket'],
      enabled: true,
    }),
    holds: () => ({ leaderUsername: leader().username }),
    keep: (data) => (made.copyId = idOf(data)),
  },
  patchCopySubscription: {
    ask: () => ({ id: made.copyId, body: { enabled: false } }),
    // The patch names enabled alone, so mirrorBps has to be the 500 given when the subscription
    // was made.
    holds: () => ({ mirrorBps: 500, enabled: false }),
  },
  getCopySubscriptions: { holds: () => [{ id: made.copyId, enabled: false, eventTypes: ['cricket'] }] },
  deleteCopySubscription: { ask: () => made.copyId, holds: () => ({ ok: true }) },

  getMeReferrals: {
    holds: () => ({ code: account.referralCode, referredCount: 6, referrals: has({ status: 'credited' }) }),
  },
  patchReferralCode: { ask: () => 'ravi-bats', holds: () => ({ code: 'ravi-bats', referralLink: text }) },
  changeAffiliateCode: {
    ask: () => 'pune-talk',
    holds: () => ({ referralCode: 'pune-talk', canChangeCode: false }),
  },
  transferAffiliateToDeposit: { ask: () => 10_000, holds: () => ({ amountMinor: 10_000, bonusMinor: 500 }) },
  startAffiliateWithdrawal: { ask: () => 5000, holds: () => ({ amountMinor: 5000 }) },
  getAffiliate: { holds: () => ({ status: 'approved', referredUsers: 60, earnedMinor: number }) },
  getAffiliateReferrals: {
    ask: () => ({ limit: 2, offset: 4 }),
    // The page starts after four rows and holds two, but total still counts all 60 referred users.
    holds: () => ({ rows: [{ commissionMinor: number }, some], offset: 4, total: 60 }),
  },
  getAffiliateEarningDays: {
    ask: () => ({ limit: 5, offset: 0 }),
    holds: () => ({ rows: has({ amountMinor: number }) }),
    // The day of the first row becomes the question of the next case, so there is surely something
    // to show for it.
    keep: ({ rows }: { rows: object[] }) => (made.day = idOf(rows[0], 'date')),
  },
  getAffiliateEarningDay: {
    ask: () => made.day,
    holds: () => ({ date: made.day, markets: has({ marketTitle: text, referredUsers: number }) }),
  },
  getAffiliateCelebration: { holds: () => ({ pending: false }) },
  markAffiliateCelebrationSeen: { holds: () => ({ pending: false }) },

  listDepositCoupons: { holds: () => has({ code: 'WELCOME400', fixedMinor: 40_000, groupKey: 'welcome' }) },
  getActiveAppRelease: { holds: () => ({ versionName: '1.0.0', downloadUrl: picture }) },
  getLoginPlacements: { holds: () => ({ homeBanners: [{ title: text, imageUrl: picture }, some, some] }) },
  getLoginPopup: {
    // Switches the popup on for the servers, and void turns the result into undefined, so the
    // endpoint is asked without an argument.
    ask: () => void servers.switches.flags.set('popup', true),
    holds: () => ({ showFrequency: 'once', ctaUrl: '/profile/refer' }),
  },

  // By a user who has just joined.
  claimReferral: {
    // Changes the user of the shared store for good. Cases that need the first account belong
    // above this one, and the tests below begin as the new user.
    async ask() {
      await store.dispatch(signOut());
      const { phone } = servers.signIn('+919000000077').account;
      await store.dispatch(sendOtp(phone!));
      await store.dispatch(verifyOtp(servers.sessions.codeFor(phone!)!));
      // The link ends in the code that patchReferralCode gave to the first user, so it can be
      // claimed only after that case.
      return 'https://velun.example/r/ravi-bats';
    },
    holds: () => ({ applied: true, program: 'referral' }),
  },
  submitAffiliateApplication: {
    ask: () => ({
      name: 'Asha',
      email: 'asha@example.in',
      mobile: '9000000077',
      state: 'Kerala',
      city: 'Kochi',
      channel: 'instagram',
      communitySize: 900,
      communityName: 'Kochi Football',
      communityUrl: 'https://example.in/kochi',
    }),
    holds: () => ({ status: 'pending', application: { communitySize: 900 } }),
  },
};

// Sorted names are compared both ways: an endpoint without a case fails, and so does a case whose
// endpoint is gone.
test('each endpoint has its case', () => {
  expect(Object.keys(CASES).sort()).toEqual(Object.keys(endpoints).sort());
});

/** With what each endpoint was asked, to ask it again. */
const asked = new Map<string, unknown>();

// Object.entries keeps the order in which the cases are written, and Jest runs them one after
// another. A case run alone may therefore find the ids in made still empty.
test.each(Object.entries(CASES))('%s', async (name, { ask: argOf, holds, keep }) => {
  // Kept before asking, so that later tests can repeat the question without running its
  // preparation again.
  asked.set(name, await argOf?.());
  const { data, error } = await ask(name, asked.get(name));
  expect(error).toBeUndefined();
  // Called after the answer, so it sees the servers' world as the write has left it, and ids that
  // were remembered earlier.
  const expected = holds();
  // Plain objects and lists are compared loosely, with further fields allowed. Matchers such as
  // has() and plain strings, such as the id from deleteMarketFilter, go to toEqual instead.
  if (typeof expected === 'object' && !('asymmetricMatch' in expected!))
    expect(data).toMatchObject(expected!);
  else expect(data).toEqual(expected);
  // Reached only if the answer was right, so no id is taken from a wrong one.
  keep?.(data as never);
});

test('the payment servers link a bank account, and know offers that no list has', async () => {
  // Typed carelessly on purpose of the check below: small letters come back as capitals, and of
  // the spaced number only the last four digits, 9012, are shown.
  await saveLinkedBank({ accountName: 'Asha', ifsc: 'hdfc0001234', account: '1234 5678 9012' }, () => {});
  await loadLinkedBank();
  const linked = { linked: true, accountName: 'Asha', ifsc: 'HDFC0001234', accountLast4: '9012' };
  expect(getLinkedBankSnapshot()).toEqual(linked);
  const refused = saveLinkedBank(
    { accountName: 'Asha', ifsc: 'HDFC0001234', account: '000000000' },
    () => {},
  );
  await expect(refused).rejects.toMatchObject({ formMessage: 'The bank does not know this account.' });
  await removeLinkedBank();
  // An account known to be absent reads as linked: false; null is what the snapshot holds after
  // the sign-out in the last test.
  expect(getLinkedBankSnapshot()).toEqual({ linked: false });

  // The code is found in small letters too. An unknown one below gives null and not an error.
  expect(await lookupDepositCoupon('friends75')).toMatchObject({ code: 'FRIENDS75', fixedMinor: 7500 });
  expect(await lookupDepositCoupon('NOTHING')).toBeNull();
});

/**
 * Asks endpoints all at once, each with what it was asked before, and counts its requests. A write makes questions
 * stale, which the cache then asks again by itself, so the two have a store each.
 */
async function askAgain(names: string[], isOffline = false) {
  const network = { isConnected: false, isInternetReachable: false }; // then nobody waits for what became of a write
  const [reads, writes] = [makeStore(), makeStore({ network })];
  const answers = await Promise.all(
    names.map(async (name) => {
      // One Sender for each name, so that requests under way at the same time are counted apart.
      const sending: Sender = { sent: [], isOffline };
      const { error } = await sender.run(sending, () =>
        ask(name, asked.get(name), isWrite(name) ? writes : reads),
      );
      // Counts how often each request went out and takes the largest number: 'GET a', 'GET b',
      // 'GET a' gives 2, 1, 2 and so 2. Different requests of one endpoint are thus not mistaken
      // for repeats. If nothing was sent, the result is -Infinity, which no test here accepts.
      const times = sending.sent.map((one) => sending.sent.filter((other) => other === one).length);
      return { name, sent: Math.max(...times), failed: error !== undefined };
    }),
  );
  // Empties both caches, so that their timers and late refetches do not reach into the next test.
  for (const { dispatch } of [reads, writes]) dispatch(userApi.util.resetApiState());
  return answers;
}

test('a question is repeated while the server or the network fails, a write never', async () => {
  // Requests under this path are answered with status 500 until the list is emptied again.
  servers.switches.spoiled = [{ path: '/v1/', status: 500 }];
  /** Earnings stay on their way until somebody can tell what became of them. */
  const names = Object.keys(endpoints).filter((name) => name !== 'startAffiliateWithdrawal');
  // Both rounds run at once, one failing at the server and one before reaching it. Each has its
  // own stores and senders, so neither disturbs the other's counts.
  const answers = await Promise.all([askAgain(names), askAgain(names, true)]);
  // Put back before anything is checked, since a failed expectation would otherwise leave the
  // servers spoiled for the tests after it.
  servers.switches.spoiled = [];
  // Without the bundle its parts are asked for one by one, and repeated themselves.
  const isOnce = (name: string) => isWrite(name) || name === 'getMarketDetailBundle';
  // 3 is the first try and two repeats. Promise.all keeps the order of names, so the lists can be
  // compared as they are.
  const expected = names.map((name) => ({ name, sent: isOnce(name) ? 1 : 3, failed: true }));
  expect(answers).toEqual([expected, expected]);
});

test('an order makes stale what is known of its market, and of others only what there is to spend', async () => {
  const names = ['getPlaceOrderContext', 'getMarketDetail', 'getRetailOrderbook'];
  // Only answers that are in the store carry tags, so all three questions must be asked before
  // staleness can be worked out.
  for (const name of names) await ask(name, market.marketNo);
  // Works out which stored answers the tags of an order would touch. No order is placed and
  // nothing is refetched.
  const staleAfterOrder = (marketNo: string) =>
    userApi.util
      .selectInvalidatedBy(store.getState(), placeOrderInvalidateTags(marketNo))
      .map(({ endpointName }) => endpointName);
  expect(staleAfterOrder(market.marketNo)).toEqual(expect.arrayContaining(names));
  // The stored answers are about another market, yet the order context holds the wallets too, and
  // any order changes those. Other endpoints are filtered out, as they are not the matter here.
  expect(staleAfterOrder('1').filter((name) => names.includes(name))).toEqual(['getPlaceOrderContext']);
});

test('a question about a word that every object knows is one like others', async () => {
  const questions = Object.keys(endpoints).filter((name) => !isWrite(name));
  // Run by JSON.parse on values at any depth: strings are replaced, numbers and booleans stay. {
  // eventType: 'cricket', limit: 3 } becomes { eventType: 'constructor', limit: 3 }. A lookup in a
  // plain object finds an inherited function under that word.
  const asWord = (_key: string, value: unknown) => (typeof value === 'string' ? 'constructor' : value);
  const reads = makeStore();
  const refused: string[] = [];
  for (const name of questions) {
    // JSON has no undefined, so a question without an argument is asked with null.
    const arg: unknown = JSON.parse(JSON.stringify(asked.get(name) ?? null), asWord);
    // A refusal by the servers comes back as error and is fine here; a name is listed only when
    // asking itself throws.
    await ask(name, arg, reads).catch(() => refused.push(name));
  }
  reads.dispatch(userApi.util.resetApiState());
  expect(refused).toEqual([]);
});

test('a slow answer is waited for', async () => {
  servers.switches.spoiled = [{ path: '/v1/', delayMs: 400 }];
  const before = servers.world.exchange.orders.size;
  // New price and shares give a new key, 'key-1-0.02-7', so this counts as an order of its own and
  // not as a repeat of the one from the cases.
  asked.set('placeOrder', order(1, '0.02', 7));
  // placeOrder is the one write among them, so the number of orders can grow through nothing else.
  const answers = await askAgain(['placeOrder', ...Object.keys(endpoints).filter((name) => !isWrite(name))]);
  servers.switches.spoiled = [];
  // Filtered before comparing, so that a failure shows the names and counts of the endpoints that
  // sent again.
  expect(answers.filter(({ sent }) => sent !== 1)).toEqual([]);
  expect(servers.world.exchange.orders.size).toBe(before + 1);
});

test('after the sign-out nothing of the user is left, not even by an answer that was on its way', async () => {
  // The newcomer from claimReferral, who is still signed in; the account is fetched for its number
  // and phone.
  const before = servers.signIn('+919000000077').account;
  await ask('getMeProfile', undefined);
  await ask('createMarketFilter', { name: 'Mine' });
  await ask('getMarketFilters', undefined);
  // Makes sure that the user's number is in the state at all, for otherwise its absence later
  // would prove nothing.
  expect(JSON.stringify(store.getState())).toMatch(before.userNo);

  servers.switches.spoiled = [{ path: '/v1/portfolio', delayMs: 200 }];
  // Deliberately not awaited: the delayed answer is still on its way when the sign-out begins.
  void ask('getPortfolioBundle', undefined);
  await store.dispatch(signOut());
  // Some of the collected requests may have failed, so allSettled is used, which waits for all and
  // does not reject.
  await Promise.allSettled(answers);
  // A settled fetch has delivered the response but not yet its body to the store, so a late write
  // gets a moment to show itself.
  await new Promise((resolve) => setTimeout(resolve, 20));
  servers.switches.spoiled = [];
  expect(store.getState().userApi).toMatchObject({ queries: {}, mutations: {} });
  expect(JSON.stringify(store.getState())).not.toMatch(
    new RegExp(`${before.userNo}|${before.phone!.slice(1)}`),
  );
  expect(getLinkedBankSnapshot()).toBeNull();

  // The first user returns and still has the filter from updateSavedSearch: signing out clears
  // what the app holds, not what the servers keep.
  await signIn(REGULAR_PHONE);
  const { data } = await ask('getMarketFilters', undefined);
  expect(data).toContainEqual(expect.objectContaining({ name: 'Rain' }));
});
