import type { Controls } from '../control';
import { affiliateOf } from '../invites';
import { notFound } from '../refusal';

export const controls: Controls = {
  help: { 'POST affiliate': '{ phone, status: "approved" | "rejected" | "suspended", reason? }' },
  area(app, { world }) {
    app.post<{ Body: { phone: string; status: 'approved' | 'rejected' | 'suspended'; reason?: string } }>(
      '/affiliate',
      ({ body: { phone, status, reason = null } }) => {
        const account = world.accountOfPhone(phone);
        if (!account) throw notFound('Account');
        Object.assign(affiliateOf(account), { status, rejectionReason: reason });
        if (status === 'approved')
          world.tellUser({ account, eventType: 'AFFILIATE_APPROVED', market: null, payload: {} });
        return { status };
      },
    );
  },
};
