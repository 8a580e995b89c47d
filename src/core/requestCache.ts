import { createApi, fakeBaseQuery } from '@reduxjs/toolkit/query/react';

import { noteRequest } from './quietRequests';
import { selectIsOffline, setNetworkStatus } from './store/network';

/** The families of server data; each key equals its value. */
export const TAG = {
  Wallet: 'Wallet',
  WalletAgentRequests: 'WalletAgentRequests',
  PortfolioBundle: 'PortfolioBundle',
  PortfolioPositions: 'PortfolioPositions',
  PortfolioEarnings: 'PortfolioEarnings',
  PortfolioSummary: 'PortfolioSummary',
  PortfolioActivity: 'PortfolioActivity',
  PlaceOrderContext: 'PlaceOrderContext',
  Orders: 'Orders',
  RetailBook: 'RetailBook',
  MarketDetail: 'MarketDetail',
  MarketTrades: 'MarketTrades',
  MarketPriceHistory: 'MarketPriceHistory',
  ActiveMarkets: 'ActiveMarkets',
  MeProfile: 'MeProfile',
  Referrals: 'Referrals',
  DepositCoupons: 'DepositCoupons',
  Affiliate: 'Affiliate',
  MePreferences: 'MePreferences',
  NotificationChannels: 'NotificationChannels',
  MeStats: 'MeStats',
  MePlHistory: 'MePlHistory',
  MeRiskStatus: 'MeRiskStatus',
  Notifications: 'Notifications',
  Bookmarks: 'Bookmarks',
  Cms: 'Cms',
  CatalogTopics: 'CatalogTopics',
  CatalogEventTypes: 'CatalogEventTypes',
  Events: 'Events',
  EventDetail: 'EventDetail',
  EventLiveStats: 'EventLiveStats',
  EventMetadata: 'EventMetadata',
  CasinoRound: 'CasinoRound',
  CasinoLobby: 'CasinoLobby',
  CasinoRolls: 'CasinoRolls',
  CasinoMyRounds: 'CasinoMyRounds',
  Leaderboard: 'Leaderboard',
  PublicProfile: 'PublicProfile',
  WeatherCities: 'WeatherCities',
  YoutubeChannels: 'YoutubeChannels',
  FootballTournaments: 'FootballTournaments',
  CricketFilters: 'CricketFilters',
  FootballTeams: 'FootballTeams',
  TennisPlayers: 'TennisPlayers',
  EventMarketCategories: 'EventMarketCategories',
  MarketFilters: 'MarketFilters',
  ProfileSocial: 'ProfileSocial',
  ProfileStats: 'ProfileStats',
  ProfilePlHistory: 'ProfilePlHistory',
  ProfilePositions: 'ProfilePositions',
  ProfileTrades: 'ProfileTrades',
  CopyLeader: 'CopyLeader',
  CopySubscriptions: 'CopySubscriptions',
  FantasyMatches: 'FantasyMatches',
  FantasyContestTypes: 'FantasyContestTypes',
  FantasyMatchContests: 'FantasyMatchContests',
  FantasyMatchTeams: 'FantasyMatchTeams',
  FantasyMatchPlayers: 'FantasyMatchPlayers',
  FantasyContest: 'FantasyContest',
  FantasyMyEntries: 'FantasyMyEntries',
  FantasyMyMatches: 'FantasyMyMatches',
  FantasyBanners: 'FantasyBanners',
  FantasyStats: 'FantasyStats',
  FantasyPointsRules: 'FantasyPointsRules',
  FantasyLeaderboards: 'FantasyLeaderboards',
} as const;

export type TagType = keyof typeof TAG;

type TagId = `#${string}`;

/**
 * The id of a tag that belongs to one market, event or user. The cache files tags in plain objects, which know some words
 * already ("constructor"), and a link may hold any word: with a sign before it, each is a new one.
 */
export const tagId = (word: string): TagId => `#${word}`;

/** What a query provides and what makes it stale. Without an id an invalidation hits every entry of the type. */
export interface QueryTag {
  type: TagType;
  /** A word of ours in capitals, as "LIST", or what `tagId` makes of any other. */
  id?: Uppercase<string> | TagId;
}

/** How a failed request stands in the cache: the status of an `ApiError`, else 0, and the thrown error itself. */
export interface RequestFailure {
  status: number;
  data: unknown;
}

/** The cache of all server data, without queries: each file of `api/` injects its own. */
export const userApi = createApi({
  reducerPath: 'userApi',
  baseQuery: fakeBaseQuery<RequestFailure>(),
  tagTypes: Object.values(TAG),
  keepUnusedDataFor: 600,
  refetchOnFocus: false,
  refetchOnReconnect: true,
  // The default waits until no request at all is running, which on a bad network may be never.
  invalidationBehavior: 'immediately',
  endpoints: () => ({}),
});

const { middleware } = userApi;

/** The cache knows the browser's events only; here it learns from the network slice that the connection is back. */
userApi.middleware = (api) => (next) => {
  const handle = middleware(api)(next);
  let offline = false;
  const showsFailure = (key: string) =>
    api.getState().userApi.queries[key]?.error !== undefined &&
    (api.dispatch(userApi.util.getMiddlewareState())?.getSubscriptionCount(key) ?? 0) > 0;
  return (action) => {
    const result = handle(action);
    noteRequest(action, showsFailure);
    if (setNetworkStatus.match(action)) {
      const wasOffline = offline;
      offline = selectIsOffline({ network: action.payload });
      if (wasOffline && !offline) api.dispatch(userApi.internalActions.onOnline());
    }
    return result;
  };
};
