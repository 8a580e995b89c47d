/** What a safety check means, in our own words: never in the text that the server names. */
import type { RiskItem } from '@/api/riskStatus';
import type { TextKey } from '@/i18n/types';

interface RiskCopy {
  titleKey: TextKey;
  detailKey: TextKey;
  /** What the user can do. */
  actionKey: TextKey | null;
}

/**
 * `flag('SharedIp')` gives 'profile.riskFlagSharedIpTitle' and its two siblings. The generic name
 * keeps these as literal types, so they can be checked against `TextKey`.
 */
const flag = <Name extends string>(name: Name) =>
  ({
    titleKey: `profile.riskFlag${name}Title`,
    detailKey: `profile.riskFlag${name}Detail`,
    actionKey: `profile.riskFlag${name}Action`,
  }) as const;

/**
 * The keys must match what `riskFlagType` cuts out of the server's title key.
 */
const FLAGS: Record<string, RiskCopy> = {
  vpn_proxy: flag('VpnProxy'),
  shared_ip: flag('SharedIp'),
  withdraw_rail_mismatch: flag('WithdrawRailMismatch'),
  otp_device_mismatch: flag('OtpDeviceMismatch'),
  device_switching: flag('DeviceSwitching'),
};

const category = <Name extends string>(name: Name) =>
  ({
    titleKey: `profile.riskCategory${name}Title`,
    detailKey: `profile.riskCategory${name}Detail`,
    actionKey: null,
  }) as const;

/**
 * The type demands an entry for each category, which is what makes this a complete fallback.
 */
const CATEGORIES: Record<RiskItem['category'], RiskCopy> = {
  account_security: category('AccountSecurity'),
  trading_safety: category('TradingSafety'),
  wallet_verification: category('WalletVerification'),
};

/**
 * 'risk.flag.vpn_proxy.title' gives 'vpn_proxy'; a capital, a digit or anything before or after
 * the pattern gives null.
 */
export const riskFlagType = ({ titleKey }: Pick<RiskItem, 'titleKey'>): string | null =>
  /^risk\.flag\.([a-z_]+)\.title$/.exec(titleKey)?.[1] ?? null;

export function riskItemCopy(item: Pick<RiskItem, 'titleKey' | 'category'>): RiskCopy {
  const type = riskFlagType(item) ?? '';
  // A plain lookup of 'constructor' would find the property inherited from `Object.prototype`;
  // `hasOwn` sends it to the category.
  return Object.hasOwn(FLAGS, type) ? FLAGS[type]! : CATEGORIES[item.category];
}
