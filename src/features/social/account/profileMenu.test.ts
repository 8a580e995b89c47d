/*
 * Checks how the account's state changes the fixed menu: entries dropped, reworded or added.
 */
import { buildProfileMenu } from './profileMenu';

test('an approved affiliate has a dashboard and no second code to share', () => {
  const menu = buildProfileMenu({ riskActive: true, affiliateApproved: true });
  expect(menu.map(({ id }) => id)).not.toContain('refer');
  expect(menu.find(({ id }) => id === 'affiliate')?.labelKey).toBe('profile.affiliateDashboard');
  expect(menu.find(({ id }) => id === 'account-safety')?.subtitleKey).toBe(
    'profile.accountSafetySubtitleActive',
  );
});

// The download entry is put right before the transactions, so it leads only because they are first
// in the fixed list.
test('where the app can be had, that comes first', () => {
  const menu = buildProfileMenu({ riskActive: false, affiliateApproved: false, onDownloadApp: () => {} });
  expect(menu.slice(0, 3).map(({ id }) => id)).toEqual(['download-app', 'transactions', 'refer']);
});
