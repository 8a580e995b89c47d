/**
 * Every address that more than one area leads to. Each function encodes what it is given; nobody else does. What a screen
 * says of a thing comes from our servers and not from its address: anybody can write a link.
 */
import type { Href } from 'expo-router';

import { type CasinoGame, casinoGameForMetadata, casinoGameForTitle } from '@/market/identity';

/** An address as text, so that it can also be stored until the app can go there. */
export type AppPath = Extract<Href, string>;

/**
 * An address that comes as text: from an editor, or kept from before. The router's type knows only pages of this build.
 * It always stays in the app: the router takes "//host" for another site, and tells "/%2Fhost" of a link as that.
 */
export const appPath = (text: string) => text.replace(/^[\s/\\]*/, '/') as AppPath;
const encode = (id: string) => encodeURIComponent(id.trim());

/** Leads whoever is signed in home, and everybody else to the sign-in. */
export const START_HREF = appPath('/');
export const SIGN_IN_HREF = appPath('/(auth)/phone');
export const SET_PIN_HREF = appPath('/(auth)/set-pin');

export const TABS_HREF = appPath('/(tabs)');
export const HOME_HREF = appPath('/(tabs)/(explore)');
export const PORTFOLIO_HREF = appPath('/(tabs)/portfolio');
export const LEADERBOARD_HREF = appPath('/(tabs)/leaderboard');
export const PROFILE_HREF = appPath('/(tabs)/profile');
export const FANTASY_HREF = appPath('/fantasy');

/** A page of the home screen, which a category or a tag has; without a name the first one. */
export const homePageHref = (slug = '') => appPath(`/${encode(slug)}`);
/** The same in the older form of links. */
export const homeTabHref = (tab: string) => appPath(`${HOME_HREF}?tab=${encode(tab)}`);

export const ACCOUNT_SAFETY_HREF = appPath('/profile/account-safety');
export const AFFILIATE_HREF = appPath('/profile/affiliate');
export const BOOKMARKS_HREF = appPath('/bookmarks');
export const COPY_HREF = appPath('/profile/copy');
export const EDIT_PROFILE_HREF = appPath('/profile/edit');
export const KYC_HREF = appPath('/kyc');
export const KYC_SUCCESS_HREF = appPath('/kyc/success');
export const LINKED_BANK_HREF = appPath('/profile/bank');
export const NOTIFICATIONS_HREF = appPath('/profile/notifications');
export const REFER_HREF = appPath('/profile/refer');
export const RISK_DISCLOSURE_HREF = appPath('/risk-disclosure');
export const SETTINGS_HREF = appPath('/profile/settings');
export const TRANSACTIONS_HREF = appPath('/transactions');
/** To which the payment provider sends the user back. */
export const WALLET_RETURN_HREF = appPath('/wallet');

/** The search, or one of the searches that the user has saved. */
export const searchHref = (savedId?: string) =>
  appPath(savedId === undefined ? '/search' : `/search?saved=${encode(savedId)}`);

/** With the value "1" the order's screen gives way to its market once that can no longer be traded. */
export const MARKET_WHEN_INACTIVE_PARAM = 'marketWhenInactive';

export const marketDetailHref = (marketNo: string) => appPath(`/market/${encode(marketNo)}`);

export const gameTableHref = ({ path }: Pick<CasinoGame, 'path'>) => appPath(path);

/**
 * A game's market opens at its table. Its title tells the game only where the event's type doesn't speak against it:
 * "Straight sets in the final?" is about tennis.
 */
export function marketOrGameHref(
  marketNo: string,
  metadata?: unknown,
  title?: unknown,
  eventType?: string | null,
): AppPath {
  const mayBeGame = !eventType || eventType.toLowerCase() === 'casino';
  const game = casinoGameForMetadata(metadata) ?? (mayBeGame ? casinoGameForTitle(title) : null);
  return game ? gameTableHref(game) : marketDetailHref(marketNo);
}

export function orderDetailHref(
  orderId: string,
  marketNo: string,
  { marketWhenInactive = false }: { marketWhenInactive?: boolean } = {},
): AppPath {
  const more = marketWhenInactive ? `&${MARKET_WHEN_INACTIVE_PARAM}=1` : '';
  return appPath(`/order/${encode(orderId)}?marketNo=${encode(marketNo)}${more}`);
}

export const topicHref = (slug: string, eventType?: string) =>
  appPath(`/topic/${encode(slug)}${eventType ? `?eventType=${encode(eventType)}` : ''}`);

export const eventHref = (eventNo: string) => appPath(`/event/${encode(eventNo)}`);

/** The game of a live cricket match. */
export const overGameHref = (matchId: string) => appPath(`/casino/zorbat/${encode(matchId)}`);

export const youtubeChannelHref = (channelId: string) => appPath(`/youtube/${encode(channelId)}`);

export const communityProfileHref = (userNo: string) => appPath(`/profile/${encode(userNo)}`);
export const communityProfileByUsernameHref = (username: string) => appPath(`/profile/u/${encode(username)}`);
export const profileFollowersHref = (userNo: string) => appPath(`${communityProfileHref(userNo)}/followers`);
export const profileFollowingHref = (userNo: string) => appPath(`${communityProfileHref(userNo)}/following`);
export const profileViewsHref = (userNo: string) => appPath(`${communityProfileHref(userNo)}/views`);

/** Where people ask for help: a chat, which opens outside the app, and a mailbox. */
const SUPPORT_BOT = process.env.EXPO_PUBLIC_SUPPORT_BOT?.trim() || 'velun_support_bot';
export const SUPPORT_TELEGRAM_URL = `https://t.me/${SUPPORT_BOT}`;
export const SUPPORT_EMAIL = process.env.EXPO_PUBLIC_SUPPORT_EMAIL?.trim() || 'support@velun.com';
