/** The operations of the user API, as the server describes itself: data of the typed client in `userApiClient.ts`. */

export interface OperationSchema {
  /**
   * Lower case, and limited to these four: the `satisfies` at the end of the table turns down an
   * entry with, say, `put` or `GET` until the union here allows it. The method is half of what
   * tells operations apart, since one `url` can serve several: `/v1/profiles/{userNo}/follow` is
   * `post` in `profilesControllerFollow` and `delete` in `profilesControllerUnfollow`. Code that
   * keys anything by operation therefore needs the method as well as the path.
   */
  method: 'get' | 'post' | 'patch' | 'delete';
  /** Path on the user API; a name in braces is a path parameter. */
  url: string;
  /** Only on operations that take a JSON body. */
  mediaType?: readonly ['application/json'];
  /** Only on operations that need the bearer token; both names mean the same. */
  security?: readonly ['JWT-auth' | 'bearer'];
}

/**
 * `as const` makes this a one-item tuple of a literal. Without it the type would be `string[]`,
 * which doesn't fit `mediaType`, and the table would no longer compile. The entries that name it
 * share this one array, so it has to stay unchanged at run time too. An entry shows by naming it
 * that the operation takes a JSON body; the method alone doesn't show that:
 * `bookmarksControllerAdd` is a `post` without it, as its `{marketNo}` travels in the path.
 */
const JSON_BODY = ['application/json'] as const;
/**
 * The scheme's name, not a token: nothing secret is kept here. An entry that leaves `security` out
 * is declared as open to callers who aren't signed in, so dropping `JWT` from an entry changes
 * what its schema says, and the compiler doesn't object because the field is optional. The
 * difference can lie within one group: `casinoControllerListRolls` has no `security`, while
 * `casinoControllerListMyRounds` next to it does.
 */
const JWT = ['JWT-auth'] as const;
/**
 * The other name for the same bearer token, used by the `copyController` and `fantasyController`
 * entries. Code that decides whether to send a token has to ask whether `security` is there, not
 * whether it says `JWT-auth`: that comparison would miss `/v1/copy/leader` and
 * `/v1/fantasy/contests`. `fantasyPublicControllerPointsRules` carries neither name, though its
 * path also begins with `/v1/fantasy`.
 */
const BEARER = ['bearer'] as const;

/**
 * One entry for each operation, found by its name and not by matching a path, so the order of the
 * entries has no meaning: `/v1/markets/active` and `/v1/markets/{marketNo}` can't be taken for
 * each other here. `as const` keeps each `url` as a literal type, braces included, so types can be
 * derived from it; `satisfies` checks the entries but, unlike an annotation with `Record`, doesn't
 * widen the keys to `string`, so a misspelt operation is a compile error. A path may hold several
 * parameters: `fantasyControllerPlayer` needs both `cricketMatchId` and `pid`. Renaming one in
 * braces changes the type that users of the entry see.
 */
export const v1Service = {
  appControllerHealthMetrics: { schema: { method: 'get', url: '/v1/health/metrics' } },
  appControllerHealthLive: { schema: { method: 'get', url: '/v1/health/live' } },
  appControllerHealthReady: { schema: { method: 'get', url: '/v1/health/ready' } },
  appControllerHealthStartup: { schema: { method: 'get', url: '/v1/health/startup' } },
  appControllerHealth: { schema: { method: 'get', url: '/v1/health' } },
  catalogControllerEventTypes: { schema: { method: 'get', url: '/v1/catalog/event-types' } },
  catalogControllerMarketCategories: { schema: { method: 'get', url: '/v1/catalog/market-categories' } },
  catalogControllerMarketFacets: { schema: { method: 'get', url: '/v1/catalog/market-facets' } },
  catalogControllerTags: { schema: { method: 'get', url: '/v1/catalog/tags' } },
  catalogControllerEventTags: { schema: { method: 'get', url: '/v1/catalog/event-tags' } },
  catalogControllerSearchTags: { schema: { method: 'get', url: '/v1/catalog/tags/search' } },
  weatherControllerCities: { schema: { method: 'get', url: '/v1/weather/cities' } },
  youtubeControllerChannels: { schema: { method: 'get', url: '/v1/youtube/channels' } },
  youtubeControllerChannel: { schema: { method: 'get', url: '/v1/youtube/channels/{channelId}' } },
  footballControllerTournaments: { schema: { method: 'get', url: '/v1/football/tournaments' } },
  bootstrapControllerBootstrap: { schema: { method: 'get', url: '/v1/bootstrap' } },
  marketsControllerListActive: { schema: { method: 'get', url: '/v1/markets/active' } },
  marketsControllerFeed: { schema: { method: 'get', url: '/v1/markets/feed' } },
  marketsControllerOpinionBook: { schema: { method: 'get', url: '/v1/markets/{marketNo}/opinion-book' } },
  marketsControllerOrderbookRetail: {
    schema: { method: 'get', url: '/v1/markets/{marketNo}/orderbook/retail' },
  },
  marketsControllerMarketTrades: { schema: { method: 'get', url: '/v1/markets/{marketNo}/trades' } },
  marketsControllerPriceHistory: { schema: { method: 'get', url: '/v1/markets/{marketNo}/price-history' } },
  marketsControllerYesPriceHistory: {
    schema: { method: 'get', url: '/v1/markets/{marketNo}/yes-price-history' },
  },
  marketsControllerDetailBundle: { schema: { method: 'get', url: '/v1/markets/{marketNo}/detail-bundle' } },
  marketsControllerDetail: { schema: { method: 'get', url: '/v1/markets/{marketNo}' } },
  appReleasesControllerList: { schema: { method: 'get', url: '/v1/app/releases' } },
  appReleasesControllerDownloadUrl: {
    schema: { method: 'get', url: '/v1/app/releases/{platform}/{version}/download-url' },
  },
  appReleasesControllerDownload: {
    schema: { method: 'get', url: '/v1/app/releases/{platform}/{version}/download' },
  },
  loginPopupControllerGet: { schema: { method: 'get', url: '/v1/app/login-popup' } },
  paymentsConfigControllerGet: { schema: { method: 'get', url: '/v1/app/payments-config' } },
  eventsControllerList: { schema: { method: 'get', url: '/v1/events' } },
  eventsControllerDetail: { schema: { method: 'get', url: '/v1/events/{eventNo}' } },
  eventsControllerLiveStats: { schema: { method: 'get', url: '/v1/events/{eventNo}/live-stats' } },
  eventsControllerLiveStatsHistory: {
    schema: { method: 'get', url: '/v1/events/{eventNo}/live-stats/history' },
  },
  eventsControllerGetMetadataByType: { schema: { method: 'get', url: '/v1/events/metadata/{eventType}' } },
  eventsControllerMarketCategories: {
    schema: { method: 'get', url: '/v1/events/{eventNo}/market-categories' },
  },
  casinoControllerGetLobby: { schema: { method: 'get', url: '/v1/casino/lobby' } },
  casinoControllerGetRound: { schema: { method: 'get', url: '/v1/casino/{game}/round' } },
  casinoControllerListRolls: { schema: { method: 'get', url: '/v1/casino/{game}/rounds' } },
  casinoControllerListMyRounds: {
    schema: { method: 'get', url: '/v1/casino/{game}/my-rounds', security: JWT },
  },
  bookmarksControllerList: { schema: { method: 'get', url: '/v1/me/bookmarks', security: JWT } },
  bookmarksControllerAdd: { schema: { method: 'post', url: '/v1/me/bookmarks/{marketNo}', security: JWT } },
  bookmarksControllerRemove: {
    schema: { method: 'delete', url: '/v1/me/bookmarks/{marketNo}', security: JWT },
  },
  marketFiltersControllerList: { schema: { method: 'get', url: '/v1/me/market-filters', security: JWT } },
  marketFiltersControllerCreate: {
    schema: { method: 'post', url: '/v1/me/market-filters', mediaType: JSON_BODY, security: JWT },
  },
  marketFiltersControllerRename: {
    schema: { method: 'patch', url: '/v1/me/market-filters/{filterId}', mediaType: JSON_BODY, security: JWT },
  },
  marketFiltersControllerRemove: {
    schema: { method: 'delete', url: '/v1/me/market-filters/{filterId}', security: JWT },
  },
  marketFiltersControllerAddMarket: {
    schema: { method: 'post', url: '/v1/me/market-filters/{filterId}/markets/{marketNo}', security: JWT },
  },
  marketFiltersControllerRemoveMarket: {
    schema: { method: 'delete', url: '/v1/me/market-filters/{filterId}/markets/{marketNo}', security: JWT },
  },
  meControllerMe: { schema: { method: 'get', url: '/v1/me', security: JWT } },
  meControllerProfile: { schema: { method: 'get', url: '/v1/me/profile', security: JWT } },
  meControllerPatchProfile: {
    schema: { method: 'patch', url: '/v1/me/profile', mediaType: JSON_BODY, security: JWT },
  },
  meControllerStats: { schema: { method: 'get', url: '/v1/me/stats', security: JWT } },
  meControllerPlHistory: { schema: { method: 'get', url: '/v1/me/pl-history', security: JWT } },
  meControllerPreferences: { schema: { method: 'get', url: '/v1/me/preferences', security: JWT } },
  meControllerPatchPreferences: {
    schema: { method: 'patch', url: '/v1/me/preferences', mediaType: JSON_BODY, security: JWT },
  },
  meControllerReferralsMine: { schema: { method: 'get', url: '/v1/me/referrals', security: JWT } },
  meControllerPatchReferralCode: {
    schema: { method: 'patch', url: '/v1/me/referrals', mediaType: JSON_BODY, security: JWT },
  },
  meControllerClaimReferral: {
    schema: { method: 'post', url: '/v1/me/referrals/claim', mediaType: JSON_BODY, security: JWT },
  },
  meControllerRiskStatus: { schema: { method: 'get', url: '/v1/me/risk-status', security: JWT } },
  meControllerRegisterPushToken: {
    schema: { method: 'post', url: '/v1/me/push-tokens', mediaType: JSON_BODY, security: JWT },
  },
  meControllerUnregisterPushToken: {
    schema: { method: 'delete', url: '/v1/me/push-tokens/{token}', security: JWT },
  },
  meControllerNotifications: { schema: { method: 'get', url: '/v1/me/notifications', security: JWT } },
  meControllerNotificationsReadAll: {
    schema: { method: 'post', url: '/v1/me/notifications/read-all', security: JWT },
  },
  meControllerNotificationRead: {
    schema: { method: 'patch', url: '/v1/me/notifications/{id}/read', security: JWT },
  },
  notificationChannelsControllerList: {
    schema: { method: 'get', url: '/v1/me/notification-channels', security: JWT },
  },
  notificationChannelsControllerStartEmail: {
    schema: {
      method: 'post',
      url: '/v1/me/notification-channels/email/start',
      mediaType: JSON_BODY,
      security: JWT,
    },
  },
  notificationChannelsControllerStartTelegram: {
    schema: { method: 'post', url: '/v1/me/notification-channels/telegram/start', security: JWT },
  },
  notificationChannelsControllerConfirmTelegram: {
    schema: {
      method: 'post',
      url: '/v1/me/notification-channels/telegram/confirm',
      mediaType: JSON_BODY,
      security: JWT,
    },
  },
  notificationChannelsControllerUnlink: {
    schema: { method: 'delete', url: '/v1/me/notification-channels/{channel}', security: JWT },
  },
  notificationChannelsPublicControllerConfirmEmail: {
    schema: { method: 'get', url: '/v1/notification-channels/email/confirm' },
  },
  notificationChannelsPublicControllerUnsubscribeEmail: {
    schema: { method: 'get', url: '/v1/notification-channels/email/unsubscribe' },
  },
  telegramWebhookControllerWebhook: { schema: { method: 'post', url: '/v1/internal/telegram/webhook' } },
  portfolioControllerPortfolio: { schema: { method: 'get', url: '/v1/portfolio', security: JWT } },
  portfolioControllerPositions: { schema: { method: 'get', url: '/v1/portfolio/positions', security: JWT } },
  portfolioControllerSummary: { schema: { method: 'get', url: '/v1/portfolio/summary', security: JWT } },
  portfolioControllerEarnings: { schema: { method: 'get', url: '/v1/portfolio/earnings', security: JWT } },
  portfolioControllerActivity: { schema: { method: 'get', url: '/v1/portfolio/activity', security: JWT } },
  walletControllerWallet: { schema: { method: 'get', url: '/v1/wallet', security: JWT } },
  walletControllerLedger: { schema: { method: 'get', url: '/v1/wallet/ledger', security: JWT } },
  walletControllerListAgentRequests: {
    schema: { method: 'get', url: '/v1/wallet/agent-requests', security: JWT },
  },
  walletControllerCreateAgentRequest: {
    schema: { method: 'post', url: '/v1/wallet/agent-requests', security: JWT },
  },
  walletControllerMovements: { schema: { method: 'get', url: '/v1/wallet/movements', security: JWT } },
  tradingControllerPlaceOrderContext: {
    schema: { method: 'get', url: '/v1/trading/place-order-context/{marketNo}', security: JWT },
  },
  tradingControllerPlace: {
    schema: { method: 'post', url: '/v1/trading/orders', mediaType: JSON_BODY, security: JWT },
  },
  tradingControllerListOrders: { schema: { method: 'get', url: '/v1/trading/orders', security: JWT } },
  tradingControllerBatchCancel: {
    schema: { method: 'post', url: '/v1/trading/orders/batch-cancel', mediaType: JSON_BODY, security: JWT },
  },
  tradingControllerCancel: {
    schema: {
      method: 'post',
      url: '/v1/trading/orders/{orderId}/cancel',
      mediaType: JSON_BODY,
      security: JWT,
    },
  },
  tradingControllerListTrades: { schema: { method: 'get', url: '/v1/trading/trades', security: JWT } },
  tradingControllerListAutomations: {
    schema: { method: 'get', url: '/v1/trading/automations', security: JWT },
  },
  tradingControllerAttachAutomations: {
    schema: { method: 'post', url: '/v1/trading/automations', security: JWT },
  },
  tradingControllerPatchAutomation: {
    schema: { method: 'patch', url: '/v1/trading/automations/{automationNo}', security: JWT },
  },
  tradingControllerCancelAutomation: {
    schema: { method: 'post', url: '/v1/trading/automations/{automationNo}/cancel', security: JWT },
  },
  leaderboardControllerSnapshot: { schema: { method: 'get', url: '/v1/leaderboard', security: JWT } },
  profilesControllerByUsername: {
    schema: { method: 'get', url: '/v1/profiles/by-username/{username}', security: JWT },
  },
  profilesControllerFollowers: {
    schema: { method: 'get', url: '/v1/profiles/{userNo}/followers', security: JWT },
  },
  profilesControllerFollowing: {
    schema: { method: 'get', url: '/v1/profiles/{userNo}/following', security: JWT },
  },
  profilesControllerViews: { schema: { method: 'get', url: '/v1/profiles/{userNo}/views', security: JWT } },
  profilesControllerStats: { schema: { method: 'get', url: '/v1/profiles/{userNo}/stats', security: JWT } },
  profilesControllerPlHistory: {
    schema: { method: 'get', url: '/v1/profiles/{userNo}/pl-history', security: JWT },
  },
  profilesControllerPositions: {
    schema: { method: 'get', url: '/v1/profiles/{userNo}/positions', security: JWT },
  },
  profilesControllerClosedPositions: {
    schema: { method: 'get', url: '/v1/profiles/{userNo}/closed', security: JWT },
  },
  profilesControllerTrades: { schema: { method: 'get', url: '/v1/profiles/{userNo}/trades', security: JWT } },
  profilesControllerFollow: {
    schema: { method: 'post', url: '/v1/profiles/{userNo}/follow', security: JWT },
  },
  profilesControllerUnfollow: {
    schema: { method: 'delete', url: '/v1/profiles/{userNo}/follow', security: JWT },
  },
  profilesControllerByUserNo: { schema: { method: 'get', url: '/v1/profiles/{userNo}', security: JWT } },
  copyControllerGetLeader: { schema: { method: 'get', url: '/v1/copy/leader', security: BEARER } },
  copyControllerUpsertLeader: { schema: { method: 'patch', url: '/v1/copy/leader', security: BEARER } },
  copyControllerGetLeaderStats: { schema: { method: 'get', url: '/v1/copy/leader/stats', security: BEARER } },
  copyControllerList: { schema: { method: 'get', url: '/v1/copy/subscriptions', security: BEARER } },
  copyControllerUpsert: { schema: { method: 'post', url: '/v1/copy/subscriptions', security: BEARER } },
  copyControllerPatch: { schema: { method: 'patch', url: '/v1/copy/subscriptions/{id}', security: BEARER } },
  copyControllerRemove: {
    schema: { method: 'delete', url: '/v1/copy/subscriptions/{id}', security: BEARER },
  },
  fantasyPublicControllerPointsRules: { schema: { method: 'get', url: '/v1/fantasy/points-rules' } },
  fantasyControllerContestTypes: {
    schema: { method: 'get', url: '/v1/fantasy/contest-types', security: BEARER },
  },
  fantasyControllerBanners: { schema: { method: 'get', url: '/v1/fantasy/banners', security: BEARER } },
  fantasyControllerTournaments: {
    schema: { method: 'get', url: '/v1/fantasy/tournaments', security: BEARER },
  },
  fantasyControllerMatches: {
    schema: { method: 'get', url: '/v1/fantasy/tournaments/{tournamentId}/matches', security: BEARER },
  },
  fantasyControllerOpenMatches: { schema: { method: 'get', url: '/v1/fantasy/matches', security: BEARER } },
  fantasyControllerMatchContests: {
    schema: { method: 'get', url: '/v1/fantasy/matches/{cricketMatchId}/contests', security: BEARER },
  },
  fantasyControllerPlayer: {
    schema: { method: 'get', url: '/v1/fantasy/matches/{cricketMatchId}/players/{pid}', security: BEARER },
  },
  fantasyControllerPlayers: {
    schema: { method: 'get', url: '/v1/fantasy/matches/{cricketMatchId}/players', security: BEARER },
  },
  fantasyControllerTeams: {
    schema: { method: 'get', url: '/v1/fantasy/matches/{cricketMatchId}/teams', security: BEARER },
  },
  fantasyControllerCreateTeam: {
    schema: { method: 'post', url: '/v1/fantasy/matches/{cricketMatchId}/teams', security: BEARER },
  },
  fantasyControllerEditTeam: {
    schema: { method: 'patch', url: '/v1/fantasy/matches/{cricketMatchId}/teams/{teamNo}', security: BEARER },
  },
  fantasyControllerMyMatches: { schema: { method: 'get', url: '/v1/fantasy/me/matches', security: BEARER } },
  fantasyControllerMyEntries: { schema: { method: 'get', url: '/v1/fantasy/me/entries', security: BEARER } },
  fantasyControllerMyStats: { schema: { method: 'get', url: '/v1/fantasy/me/stats', security: BEARER } },
  fantasyControllerLeaderboards: {
    schema: { method: 'get', url: '/v1/fantasy/leaderboards', security: BEARER },
  },
  fantasyControllerLeaderboard: {
    schema: { method: 'get', url: '/v1/fantasy/leaderboards/{id}', security: BEARER },
  },
  fantasyControllerContests: { schema: { method: 'get', url: '/v1/fantasy/contests', security: BEARER } },
  fantasyControllerContest: {
    schema: { method: 'get', url: '/v1/fantasy/contests/{contestNo}', security: BEARER },
  },
  fantasyControllerContestTeams: {
    schema: { method: 'get', url: '/v1/fantasy/contests/{contestNo}/teams', security: BEARER },
  },
  fantasyControllerEntryTeam: {
    schema: { method: 'get', url: '/v1/fantasy/contests/{contestNo}/entries/{entryNo}', security: BEARER },
  },
  fantasyControllerSwapTeam: {
    schema: { method: 'patch', url: '/v1/fantasy/contests/{contestNo}/entries/{entryNo}', security: BEARER },
  },
  fantasyControllerJoin: {
    schema: { method: 'post', url: '/v1/fantasy/contests/{contestNo}/entries', security: BEARER },
  },
} as const satisfies Record<string, { schema: OperationSchema }>;

/**
 * Groups the operations by the version that their paths begin with. It holds the table itself and
 * not a copy, so `services.v1.meControllerMe` and `v1Service.meControllerMe` are one object, and a
 * comparison by identity holds whichever way an operation was reached. An entry added to
 * `v1Service` shows up here by itself, unlike in the list of single exports below.
 */
export const services = { v1: v1Service };

/**
 * Takes the operations out of the table, so that each can be imported by its own name; they are
 * the same objects, with the same literal types. The list is kept by hand. A name that the table
 * lacks is a compile error, but an operation that is added to the table and forgotten here raises
 * none: it can then be reached only through `v1Service` or `services`. This has to stay below
 * `v1Service`, because a `const` can't be read before its line has run. The names share one module
 * scope, so they must differ from every other name declared in it.
 */
export const {
  appControllerHealthMetrics,
  appControllerHealthLive,
  appControllerHealthReady,
  appControllerHealthStartup,
  appControllerHealth,
  catalogControllerEventTypes,
  catalogControllerMarketCategories,
  catalogControllerMarketFacets,
  catalogControllerTags,
  catalogControllerEventTags,
  catalogControllerSearchTags,
  weatherControllerCities,
  youtubeControllerChannels,
  youtubeControllerChannel,
  footballControllerTournaments,
  bootstrapControllerBootstrap,
  marketsControllerListActive,
  marketsControllerFeed,
  marketsControllerOpinionBook,
  marketsControllerOrderbookRetail,
  marketsControllerMarketTrades,
  marketsControllerPriceHistory,
  marketsControllerYesPriceHistory,
  marketsControllerDetailBundle,
  marketsControllerDetail,
  appReleasesControllerList,
  appReleasesControllerDownloadUrl,
  appReleasesControllerDownload,
  loginPopupControllerGet,
  paymentsConfigControllerGet,
  eventsControllerList,
  eventsControllerDetail,
  eventsControllerLiveStats,
  eventsControllerLiveStatsHistory,
  eventsControllerGetMetadataByType,
  eventsControllerMarketCategories,
  casinoControllerGetLobby,
  casinoControllerGetRound,
  casinoControllerListRolls,
  casinoControllerListMyRounds,
  bookmarksControllerList,
  bookmarksControllerAdd,
  bookmarksControllerRemove,
  marketFiltersControllerList,
  marketFiltersControllerCreate,
  marketFiltersControllerRename,
  marketFiltersControllerRemove,
  marketFiltersControllerAddMarket,
  marketFiltersControllerRemoveMarket,
  meControllerMe,
  meControllerProfile,
  meControllerPatchProfile,
  meControllerStats,
  meControllerPlHistory,
  meControllerPreferences,
  meControllerPatchPreferences,
  meControllerReferralsMine,
  meControllerPatchReferralCode,
  meControllerClaimReferral,
  meControllerRiskStatus,
  meControllerRegisterPushToken,
  meControllerUnregisterPushToken,
  meControllerNotifications,
  meControllerNotificationsReadAll,
  meControllerNotificationRead,
  notificationChannelsControllerList,
  notificationChannelsControllerStartEmail,
  notificationChannelsControllerStartTelegram,
  notificationChannelsControllerConfirmTelegram,
  notificationChannelsControllerUnlink,
  notificationChannelsPublicControllerConfirmEmail,
  notificationChannelsPublicControllerUnsubscribeEmail,
  telegramWebhookControllerWebhook,
  portfolioControllerPortfolio,
  portfolioControllerPositions,
  portfolioControllerSummary,
  portfolioControllerEarnings,
  portfolioControllerActivity,
  walletControllerWallet,
  walletControllerLedger,
  walletControllerListAgentRequests,
  walletControllerCreateAgentRequest,
  walletControllerMovements,
  tradingControllerPlaceOrderContext,
  tradingControllerPlace,
  tradingControllerListOrders,
  tradingControllerBatchCancel,
  tradingControllerCancel,
  tradingControllerListTrades,
  tradingControllerListAutomations,
  tradingControllerAttachAutomations,
  tradingControllerPatchAutomation,
  tradingControllerCancelAutomation,
  leaderboardControllerSnapshot,
  profilesControllerByUsername,
  profilesControllerFollowers,
  profilesControllerFollowing,
  profilesControllerViews,
  profilesControllerStats,
  profilesControllerPlHistory,
  profilesControllerPositions,
  profilesControllerClosedPositions,
  profilesControllerTrades,
  profilesControllerFollow,
  profilesControllerUnfollow,
  profilesControllerByUserNo,
  copyControllerGetLeader,
  copyControllerUpsertLeader,
  copyControllerGetLeaderStats,
  copyControllerList,
  copyControllerUpsert,
  copyControllerPatch,
  copyControllerRemove,
  fantasyPublicControllerPointsRules,
  fantasyControllerContestTypes,
  fantasyControllerBanners,
  fantasyControllerTournaments,
  fantasyControllerMatches,
  fantasyControllerOpenMatches,
  fantasyControllerMatchContests,
  fantasyControllerPlayer,
  fantasyControllerPlayers,
  fantasyControllerTeams,
  fantasyControllerCreateTeam,
  fantasyControllerEditTeam,
  fantasyControllerMyMatches,
  fantasyControllerMyEntries,
  fantasyControllerMyStats,
  fantasyControllerLeaderboards,
  fantasyControllerLeaderboard,
  fantasyControllerContests,
  fantasyControllerContest,
  fantasyControllerContestTeams,
  fantasyControllerEntryTeam,
  fantasyControllerSwapTeam,
  fantasyControllerJoin,
} = v1Service;
