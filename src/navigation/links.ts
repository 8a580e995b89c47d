/**
 * Every address that more than one area leads to. Each function encodes what it is given; nobody else does. What a screen
 * says of a thing comes from our servers and not from its address: anybody can write a link.
 */
import type { Href } from 'expo-router';

import { casinoGameForMetadata, casinoGameForTitle } from '@/market/identity';

/** An address as text, so that it can also be stored until the app can go there. */
export type AppPath = Extract<Href, string>;

// The router's own type knows only the pages that exist in this build.
const path = (text: string) => text as AppPath;
const encode = (id: string) => encodeURIComponent(id.trim());

export const SIGN_IN_HREF = path('/(auth)/phone');
export const SET_PIN_HREF = path('/(auth)/set-pin');

export const TABS_HREF = path('/(tabs)');
export const HOME_HREF = path('/(tabs)/(explore)');
export const PORTFOLIO_HREF = path('/(tabs)/portfolio');
export const LEADERBOARD_HREF = path('/(tabs)/leaderboard');
export const PROFILE_HREF = path('/(tabs)/profile');
export const FANTASY_HREF = path('/fantasy');

export const ACCOUNT_SAFETY_HREF = path('/profile/account-safety');
export const AFFILIATE_HREF = path('/profile/affiliate');
export const EDIT_PROFILE_HREF = path('/profile/edit');
export const KYC_HREF = path('/kyc');
export const NOTIFICATIONS_HREF = path('/profile/notifications');
export const SETTINGS_HREF = path('/profile/settings');
export const TRANSACTIONS_HREF = path('/transactions');

/** The search, or one of the searches that the user has saved. */
export const searchHref = (savedId?: string) =>
  path(savedId === undefined ? '/search' : `/search?saved=${encode(savedId)}`);

/** With the value "1" the order's screen gives way to its market once that can no longer be traded. */
export const MARKET_WHEN_INACTIVE_PARAM = 'marketWhenInactive';

export const marketDetailHref = (marketNo: string) => path(`/market/${encode(marketNo)}`);

/** A game's market opens at its table. */
export function marketOrGameHref(marketNo: string, metadata?: unknown, title?: unknown): AppPath {
  const game = casinoGameForMetadata(metadata) ?? casinoGameForTitle(title);
  return game ? path(game.path) : marketDetailHref(marketNo);
}

export function orderDetailHref(
  orderId: string,
  marketNo: string,
  { marketWhenInactive = false }: { marketWhenInactive?: boolean } = {},
): AppPath {
  const more = marketWhenInactive ? `&${MARKET_WHEN_INACTIVE_PARAM}=1` : '';
  return path(`/order/${encode(orderId)}?marketNo=${encode(marketNo)}${more}`);
}

export const eventHref = (eventNo: string) => path(`/event/${encode(eventNo)}`);

/** The name stands in the header until the channel itself is there; a channel that we don't know shows none. */
export const youtubeChannelHref = (channelId: string, name?: string | null) =>
  path(`/youtube/${encode(channelId)}${name ? `?name=${encodeURIComponent(name)}` : ''}`);

export const communityProfileHref = (userNo: string) => path(`/profile/${encode(userNo)}`);
export const communityProfileByUsernameHref = (username: string) => path(`/profile/u/${encode(username)}`);
