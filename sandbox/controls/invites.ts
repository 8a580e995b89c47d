/*
 * Sets an account's standing as an affiliate and brings in friends by its referral code. Friends
 * take one of two paths: a new account is opened and joined with the given bonus status, or, with
 * waiting set, that status is decided for those already referred.
 */
import { accountOf, type Controls } from '../control';
import {
  affiliateOf,
  decideBonus,
  joinBy,
  referredBy,
  type AffiliateStatus,
  type BonusStatus,
} from '../invites';

export const controls: Controls = {
  help: {
    'POST affiliate':
      '{ phone, status: "pending" | "under_review" | "approved" | "rejected" | "suspended" | "blocked", reason? }',
    'POST friends':
      '{ phone, bonus: "pending" | "credited" | "skipped" | "failed" }: a friend joins by the user’s code; with waiting: true it is decided for those who wait',
  },
  area(app, { world }) {
    app.post<{ Body: { phone: string; status: AffiliateStatus; reason?: string } }>(
      '/affiliate',
      ({ body: { phone, status, reason = null } }) => {
        const account = accountOf(world, phone);
        // Without a reason this writes null, so an earlier rejection reason does not outlive the
        // change of status.
        Object.assign(affiliateOf(account), { status, rejectionReason: reason });
        // Approval alone is announced to the user from here.
        if (status === 'approved')
          world.tellUser({ account, eventType: 'AFFILIATE_APPROVED', market: null, payload: {} });
        return { status };
      },
    );
    app.post<{ Body: { phone: string; bonus: BonusStatus; waiting?: boolean } }>('/friends', ({ body }) => {
      const { phone, bonus, waiting } = body;
      const account = accountOf(world, phone);
      if (waiting) for (const friend of referredBy(world, account)) decideBonus(world, friend, bonus);
      else joinBy(world, world.accounts.open({ username: 'new_friend' }), account.referralCode, bonus);
      return { bonus };
    });
  },
};
