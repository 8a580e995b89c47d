/*
 * Changes a market or sets a user's risk flags. A market order writes its settings and limits
 * first and then carries out its action through the exchange, so the action meets the new
 * settings. Risk is stored in the shared flags under the account's id.
 */
import type { Market, Side } from '../book';
import { accountOf, type Controls } from '../control';

interface MarketOrder extends Partial<Pick<Market, 'limits' | 'bonusAllowed' | 'automationsEnabled'>> {
  do?: 'suspend' | 'reopen' | 'close' | 'settle' | 'void';
  winner?: Side;
  reason?: string;
  salesStand?: boolean;
}

export const controls: Controls = {
  help: {
    'POST markets/{marketNo}':
      '{ do?: "suspend" | "reopen" | "close" | "settle" | "void", winner?, limits?: { orderShares?, orderAmount?, positionShares?, automations? }, bonusAllowed?, automationsEnabled? }; "void" takes a reason?, and with salesStand: true profits of sales are forfeited',
    'POST risk':
      '{ phone, severity: "none" | "review" | "soft_restrict" | "hard_block", checks?: ["shared_ip", …] }; without checks every one there is',
  },
  flags: { keptRefusals: 'true: an order that was refused is refused for ever under its key' },
  area(app, { world, switches }) {
    app.post<{ Params: { marketNo: string }; Body: MarketOrder }>(
      '/markets/:marketNo',
      ({ params, body }) => {
        const market = world.market(params.marketNo);
        // What is left in settings goes straight onto the market, so limits must be taken out here
        // or they would replace the market's whole limits object.
        const { do: what, winner = 'yes', limits, reason, salesStand, ...settings } = body;
        Object.assign(market, settings);
        // Merging keeps the limits that are not named: { orderShares: 50 } changes that one alone,
        // and undefined changes nothing.
        Object.assign(market.limits, limits);
        // Settling and voiding need further arguments; the other actions are called on the
        // exchange by their own names.
        if (what === 'settle') world.exchange.settle(market, winner);
        else if (what === 'void')
          world.exchange.void(market, reason ?? 'The match was abandoned', salesStand);
        else if (what) world.exchange[what](market);
        return { status: market.status, limits: market.limits };
      },
    );
    app.post<{ Body: { phone: string; severity: string; checks?: string[] } }>('/risk', ({ body }) => {
      const { id } = accountOf(world, body.phone);
      switches.flags.set(`risk:${id}`, body.severity);
      // Without checks this stores undefined, so an earlier list does not linger.
      switches.flags.set(`checks:${id}`, body.checks);
      return { severity: body.severity };
    });
  },
};
