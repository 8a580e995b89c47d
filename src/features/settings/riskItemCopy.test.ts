/*
 * Checks that a known flag gets its own title, while an unknown kind, a capital letter or the name
 * of an inherited object property falls back to the category.
 */
import { riskItemCopy } from './riskItemCopy';

test.each([
  ['risk.flag.shared_ip.title', 'wallet_verification', 'profile.riskFlagSharedIpTitle'],
  ['risk.flag.other_kind.title', 'account_security', 'profile.riskCategoryAccountSecurityTitle'],
  ['risk.flag.Shared_ip.title', 'trading_safety', 'profile.riskCategoryTradingSafetyTitle'],
  ['risk.flag.constructor.title', 'trading_safety', 'profile.riskCategoryTradingSafetyTitle'],
] as const)('%s of %s reads %s', (titleKey, category, title) => {
  expect(riskItemCopy({ titleKey, category }).titleKey).toBe(title);
});
