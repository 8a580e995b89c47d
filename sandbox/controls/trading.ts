import type { Market, Side } from '../book';
import type { Controls } from '../control';
import { notFound } from '../refusal';

interface MarketOrder extends Partial<Pick<Market, 'limits' | 'bonusAllowed' | 'automationsEnabled'>> {
  do?: 'suspend' | 'reopen' | 'close' | 'settle' | 'void';
  winner?: Side;
}

export const controls: Controls = {
  help: {
    'POST markets/{marketNo}':
      '{ do?: "suspend" | "reopen" | "close" | "settle" | "void", winner?, limits?: { orderShares?, orderAmount?, positionShares?, automations? }, bonusAllowed?, automationsEnabled? }',
    'POST risk': '{ phone, severity: "none" | "review" | "soft_restrict" | "hard_block" }',
  },
  area(app, { world, switches }) {
    app.post<{ Params: { marketNo: string }; Body: MarketOrder }>(
      '/markets/:marketNo',
      ({ params, body }) => {
        const market = world.market(params.marketNo);
        const { do: what, winner = 'yes', limits, ...settings } = body;
        Object.assign(market, settings);
        Object.assign(market.limits, limits);
        if (what === 'settle') world.exchange.settle(market, winner);
        else if (what === 'void') world.exchange.void(market, 'match_abandoned');
        else if (what) world.exchange[what](market);
        return { status: market.status, limits: market.limits };
      },
    );
    app.post<{ Body: { phone: string; severity: string } }>('/risk', ({ body }) => {
      const account = world.accountOfPhone(body.phone);
      if (!account) throw notFound('Account');
      switches.flags.set(`risk:${account.id}`, body.severity);
      return { severity: body.severity };
    });
  },
};
