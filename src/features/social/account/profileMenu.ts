/*
 * Holds the fixed profile menu and adapts it to one account. The builder walks the list once and
 * lets each entry stay, change its text, vanish or bring another one with it. Texts are
 * translation keys and the look is that of a tile row, so the list component can draw an entry
 * without knowing which it is.
 */
import type { TextKey } from '@/i18n/types';
import {
  ACCOUNT_SAFETY_HREF,
  AFFILIATE_HREF,
  BOOKMARKS_HREF,
  COPY_HREF,
  REFER_HREF,
  SETTINGS_HREF,
  SUPPORT_TELEGRAM_URL,
  TRANSACTIONS_HREF,
} from '@/navigation/links';

import type { TileLook } from './TileRow';

export interface ProfileMenuItem extends TileLook {
  /**
   * Must be unique, since the list uses it as React key, and the builder finds its special entries
   * by it. A renamed id here would silently switch off its rule there.
   */
  id: string;
  labelKey: TextKey;
  subtitleKey: TextKey;
  /** A page of the app, or an address outside it. */
  href?: string;
  /** In place of an address. */
  onPress?: () => void;
}

/**
 * The order here is the order on the screen. The list is shared by all calls, so changes for an
 * account are made on copies.
 */
export const PROFILE_MENU: readonly ProfileMenuItem[] = [
  {
    id: 'transactions',
    icon: 'history',
    iconBg: 'brand50',
    iconColor: 'brand600',
    labelKey: 'profile.transactionHistory',
    subtitleKey: 'profile.transactionHistorySubtitle',
    href: TRANSACTIONS_HREF,
  },
  {
    id: 'refer',
    icon: 'users',
    iconBg: 'yes50',
    iconColor: 'yes700',
    labelKey: 'profile.referAndEarn',
    subtitleKey: 'profile.referAndEarnSubtitle',
    href: REFER_HREF,
  },
  {
    id: 'affiliate',
    icon: 'megaphone',
    iconBg: 'brand50',
    iconColor: 'brand600',
    labelKey: 'profile.becomeAffiliate',
    subtitleKey: 'profile.becomeAffiliateSubtitle',
    href: AFFILIATE_HREF,
  },
  {
    id: 'copy',
    icon: 'swap',
    iconBg: 'brand50',
    iconColor: 'brand600',
    labelKey: 'profile.copyTrading',
    subtitleKey: 'profile.copyTradingSubtitle',
    href: COPY_HREF,
  },
  {
    id: 'saved-markets',
    icon: 'bookmark',
    iconBg: 'secondary50',
    iconColor: 'secondary600',
    labelKey: 'profile.savedMarkets',
    subtitleKey: 'profile.savedMarketsSubtitle',
    href: BOOKMARKS_HREF,
  },
  {
    id: 'customer-support',
    icon: 'headphones',
    iconBg: 'yes50',
    iconColor: 'yes700',
    labelKey: 'profile.customerSupport',
    subtitleKey: 'profile.customerSupportSubtitle',
    href: SUPPORT_TELEGRAM_URL,
  },
  {
    id: 'account-safety',
    icon: 'info',
    iconBg: 'no50',
    iconColor: 'no700',
    labelKey: 'profile.accountSafety',
    subtitleKey: 'profile.accountSafetySubtitle',
    href: ACCOUNT_SAFETY_HREF,
  },
  {
    id: 'settings',
    icon: 'settings',
    iconBg: 'neutral100',
    iconColor: 'textBody',
    labelKey: 'profile.settings',
    subtitleKey: 'profile.settingsSubtitle',
    href: SETTINGS_HREF,
  },
];

interface Account {
  riskActive: boolean;
  affiliateApproved: boolean;
  /** Where the app itself can be had. */
  onDownloadApp?: () => void;
}

/**
 * With flatMap an entry can become none, one or two. The eight fixed entries are seven for an
 * approved affiliate, and nine for another account that gets a download action.
 */
export function buildProfileMenu({ riskActive, affiliateApproved, onDownloadApp }: Account) {
  return PROFILE_MENU.flatMap((item): ProfileMenuItem[] => {
    // Both give a code to friends, and the affiliate's is the better one.
    if (affiliateApproved && item.id === 'refer') return [];
    // Only the label changes; subtitle and address stay those of the fixed entry.
    if (affiliateApproved && item.id === 'affiliate')
      return [{ ...item, labelKey: 'profile.affiliateDashboard' }];
    // Independent of the affiliate rules, as each rule looks at a different id.
    if (riskActive && item.id === 'account-safety')
      return [{ ...item, subtitleKey: 'profile.accountSafetySubtitleActive' }];
    if (onDownloadApp && item.id === 'transactions') return [downloadApp(onDownloadApp), item];
    return [item];
  });
}

/**
 * It has an action and no address, so the list calls the action on a press. Being a const, it
 * exists only once the module has loaded, so the builder must not be called further up in this
 * module.
 */
const downloadApp = (onPress: () => void): ProfileMenuItem => ({
  id: 'download-app',
  icon: 'download',
  iconBg: 'secondary50',
  iconColor: 'secondary600',
  labelKey: 'profile.downloadApp',
  subtitleKey: 'profile.downloadAppSubtitle',
  onPress,
});
