/*
 * Plays a payment provider in steps: a session request is checked and stored as an intent, the
 * checkout page is shown for it, a button there posts an outcome, and the browser is sent back to
 * the caller's address with that outcome. These routes share the intents through one map in
 * memory. A withdrawal is checked when its session is opened and again when it settles, since the
 * balance may have changed in between. Cancelling, coupons, the USDT quote and the linked bank
 * account work without an intent.
 */
import { randomBytes } from 'node:crypto';
import { withdrawable, type Account } from '../accounts';
import { perAccount, type Area } from '../area';
import { rupees } from '../book';
import { checkoutPage } from '../checkoutPage';
import { checkCoupon, offerOf, offersTo, redeem } from '../coupons';
import { affiliateOf } from '../invites';
import {
  decide,
  deposit,
  failDeposit,
  later,
  paymentRules,
  reviewLater,
  withdraw,
  WITHDRAWAL_MINIMUM,
  withdrawalsLeft,
} from '../payments';
import { notFound, Refusal } from '../refusal';
import { movementsOf } from '../saved';

interface Session {
  direction: 'payin' | 'payout';
  amount: string;
  returnUrl: string;
  source?: 'opinion' | 'fantasy' | 'affiliate';
  couponCode?: string;
  provider?: string;
  cryptoAddress?: string;
}
/**
 * The account is kept from the signed-in request that opened the session, because the checkout
 * routes find the intent by its id and do not ask for a session.
 */
interface Intent extends Session {
  intentId: string;
  account: Account;
  amountMinor: number;
  /** How it ended on the page; null as long as that is open. */
  outcome: Outcome | null;
}
/**
 * Kept as a list as well as a type, so that the status in the address can be compared with it at
 * run time.
 */
const OUTCOMES = ['success', 'failed', 'pending'] as const;
type Outcome = (typeof OUTCOMES)[number];

const PENDING_MS = 20_000;
/** Rupees for one USDT. */
const USDT_INR = 84.3;
/**
 * One to eight digits and exactly two decimals: "500.00" passes, "500" does not. The session
 * schema and the deposit quote both use it.
 */
const AMOUNT = /^\d{1,8}\.\d{2}$/;

type Bank = { linked: false } | { linked: true; accountName: string; ifsc: string; accountLast4: string };
/**
 * The bank sits inside an object so that linking and unlinking can replace it whole by assigning
 * to that one field.
 */
const bankOf = perAccount((): { bank: Bank } => ({ bank: { linked: false } }));

/**
 * The payment servers. Switches: "depositDelayMs" credits a paid deposit later; "withdrawalNeeds" ("email" or "phone")
 * asks for a contact that the user has not linked; "cancelOutcome" is what a cancellation answers instead of "ok".
 */
export const area: Area = (app, { world, sessions, switches }) => {
  // Nothing takes an intent out again, so a finished one can still be opened and keeps giving its
  // first outcome until the process ends.
  const intents = new Map<string, Intent>();

  const text = { type: 'string', minLength: 1, maxLength: 500 };
  app.post<{ Body: Session }>(
    '/v1/pay/sessions',
    {
      schema: {
        body: {
          type: 'object',
          required: ['direction', 'amount', 'returnUrl'],
          properties: {
            direction: { enum: ['payin', 'payout'] },
            amount: { type: 'string', pattern: AMOUNT.source },
            // Also the native app's own address.
            returnUrl: { type: 'string', pattern: '^(https?|velun)://' },
            source: { enum: ['opinion', 'fantasy', 'affiliate'] },
            couponCode: text,
            provider: { enum: ['cipherbc'] },
            cryptoAddress: { type: 'string', pattern: '^T[1-9A-HJ-NP-Za-km-z]{33}$' },
          },
        },
      },
    },
    (request, reply) => {
      const account = sessions.require(request);
      // Rounded because the product of a decimal fraction is not exact: 1.15 * 100 is
      // 114.99999999999999 and has to become 115.
      const amountMinor = Math.round(Number(request.body.amount) * 100);
      const intentId = randomBytes(18).toString('base64url');
      const intent = { ...request.body, intentId, account, amountMinor, outcome: null };
      // Both checks refuse by throwing, so they stand before the intent is stored and a refused
      // session never gets a checkout page.
      if (intent.direction === 'payin') checkDeposit(intent);
      else checkWithdrawal(intent);
      intents.set(intentId, intent);
      // Another origin than the app's, as a real provider has.
      const checkoutUrl = `http://127.0.0.1:${request.socket.localPort}/checkout/${intentId}`;
      return reply.code(201).send({ checkoutUrl, intentId });
    },
  );

  const checkDeposit = ({ account, amountMinor, couponCode }: Intent) => {
    if (!paymentRules(switches).depositsEnabled)
      throw new Refusal(409, 'Deposits are closed for the moment.', { code: 'deposits_disabled' });
    if (amountMinor < 1000) throw new Refusal(400, 'Add at least ₹10.', { code: 'amount_low' });
    if (couponCode) checkCoupon(account, couponCode, amountMinor);
  };
  // Runs a second time from settleWithdrawal, so it has to stay a mere check: anything it changed
  // would be changed twice.
  const checkWithdrawal = ({ account, amountMinor, source }: Intent) => {
    if (!paymentRules(switches).withdrawalsEnabled)
      throw new Refusal(409, 'Withdrawals are closed for the moment.', { code: 'withdrawals_disabled' });
    const needed = switches.flags.get('withdrawalNeeds');
    // The flag's text doubles as the name of the account field, which is why it is narrowed to the
    // two known words before the lookup.
    if ((needed === 'email' || needed === 'phone') && !account[needed])
      throw new Refusal(409, `Link your ${needed} first.`, { code: `withdrawal_needs_${needed}` });
    // Affiliate money is measured against what was requested alone; the return skips the daily
    // limit, the minimum and the account's withdrawable balance.
    if (source === 'affiliate') {
      if (amountMinor <= affiliateOf(account).requested) return;
      throw new Refusal(409, 'That is more than you asked for.', { code: 'affiliate_short' });
    }
    // The amount left is in rupees and the intent's in hundredths, hence the factor: with ₹500
    // left, 50000 passes and 50001 is refused.
    const { amountLeftInr, countLeft } = withdrawalsLeft(account, world.now());
    if (countLeft === 0 || amountMinor > amountLeftInr * 100)
      throw new Refusal(429, 'You have reached the limit of today.', { code: 'daily_limit' });
    if (amountMinor < WITHDRAWAL_MINIMUM)
      throw new Refusal(400, `Withdraw at least ₹${WITHDRAWAL_MINIMUM / 100}.`, { code: 'amount_low' });
    const most = withdrawable(account);
    if (amountMinor > most)
      throw new Refusal(409, `You can withdraw up to ₹${rupees(most)}.`, { code: 'amount_high' });
  };

  const intentOf = (intentId: string) => {
    const intent = intents.get(intentId);
    if (!intent) throw notFound('Payment');
    return intent;
  };
  app.get<{ Params: { intentId: string } }>('/checkout/:intentId', ({ params }, reply) => {
    const { intentId, direction, amount, provider = null } = intentOf(params.intentId);
    return reply.type('text/html').send(checkoutPage({ intentId, direction, amount, provider }));
  });
  // The page's form has no fields; which button it was stands in the address.
  app.addContentTypeParser('application/x-www-form-urlencoded', (_request, payload, done) => {
    // The body is read and dropped. Without resume the stream would not flow, "end" would not
    // come, and the request would hang.
    payload.resume().on('end', () => done(null));
  });
  app.post<{ Params: { intentId: string }; Querystring: { status?: Outcome } }>(
    '/checkout/:intentId',
    ({ params, query }, reply) => {
      const intent = intentOf(params.intentId);
      // Going back and pressing again must not pay twice, nor tell another end.
      intent.outcome ??= finish(intent, OUTCOMES.find((one) => one === query.status) ?? 'failed');
      const { returnUrl, intentId, outcome } = intent;
      // The return address may carry a query of its own: one ending in "?tab=1" goes on with
      // "&intent=", one without a question mark with "?intent=". The 303 below makes the browser
      // fetch it with GET after the POST.
      const separator = returnUrl.includes('?') ? '&' : '?';
      return reply.redirect(`${returnUrl}${separator}intent=${intentId}&status=${outcome}`, 303);
    },
  );

  // Turns the pressed button into the outcome that is stored. "pending" settles after PENDING_MS,
  // and the stored outcome stays "pending" whatever that settlement returns. "success" settles now
  // and becomes "failed" if the settlement returns false. A failed deposit is passed to
  // failDeposit, while a failed withdrawal changes nothing.
  const finish = (intent: Intent, status: Outcome): Outcome => {
    const { direction, account, amountMinor } = intent;
    const settle = direction === 'payin' ? settleDeposit : settleWithdrawal;
    if (status === 'pending') later(world, PENDING_MS, () => settle(intent));
    else if (status === 'success') return settle(intent) ? 'success' : 'failed';
    else if (direction === 'payin') failDeposit(world, account, amountMinor);
    return status;
  };
  // Returns true even when the credit is put off by the switch, so the page reports success before
  // the money is there. The coupon is redeemed together with the deposit, not when the session is
  // opened.
  const settleDeposit = ({ account, amountMinor, couponCode }: Intent) => {
    const credit = () => {
      deposit(world, account, amountMinor);
      if (couponCode) redeem(world, account, couponCode, amountMinor);
    };
    const delayMs = Number(switches.flags.get('depositDelayMs') ?? 0);
    if (delayMs > 0) later(world, delayMs, credit);
    else credit();
    return true;
  };
  /** False when the money was spent, or the day's limit used up, since the page was opened. */
  const settleWithdrawal = (intent: Intent) => {
    const { account, amountMinor, source } = intent;
    try {
      checkWithdrawal(intent);
    } catch (error) {
      // A refusal is an ordinary end of the payment; any other error is passed on so that it is
      // not taken for one.
      if (error instanceof Refusal) return false;
      throw error;
    }
    if (source === 'affiliate') {
      const affiliate = affiliateOf(account);
      // The check above has made sure that the amount is not more than was requested, so this
      // cannot fall below zero: 5000 requested less 2000 leaves 3000.
      affiliate.requested -= amountMinor;
      affiliate.withdrawn += amountMinor;
    } else {
      reviewLater(world, account, withdraw(world, account, amountMinor));
    }
    return true;
  };

  app.post<{ Params: { id: string } }>('/v1/pay/withdrawals/:id/cancel', (request) => {
    const account = sessions.require(request);
    const movement = movementsOf(account).find(
      ({ paymentRequestId }) => paymentRequestId === request.params.id,
    );
    if (!movement) throw notFound('Withdrawal');
    // Asked before the general status check, so that cancelling twice gets a plain answer and not
    // a 409.
    if (movement.status === 'cancelled') return { outcome: 'already_done' };
    if (movement.status !== 'pending')
      throw new Refusal(409, 'This withdrawal has been decided already.', { code: 'already_decided' });
    const outcome = switches.flags.get('cancelOutcome') ?? 'ok';
    // With "release_pending" the movement is cancelled now and decide is given a delay of 20
    // seconds; with other outcomes the delay is zero. "operator_attention" skips decide, so this
    // route leaves the movement pending.
    const giveBackMs = outcome === 'release_pending' ? PENDING_MS : 0;
    if (outcome !== 'operator_attention') decide(world, account, movement, 'cancelled', giveBackMs);
    return { outcome };
  });

  app.get('/v1/pay/coupons', (request) => ({ coupons: offersTo(sessions.require(request), world.now()) }));
  app.get<{ Querystring: { code?: string } }>('/v1/pay/coupons/lookup', (request) => {
    return { coupon: offerOf(sessions.require(request), request.query.code ?? '', world.now()) };
  });

  app.get<{ Querystring: { amount?: string } }>('/v1/pay/cipherbc/deposit-quote', (request) => {
    sessions.require(request);
    const { amount = '' } = request.query;
    if (!AMOUNT.test(amount)) throw new Refusal(400, 'Enter an amount.', { code: 'amount_format' });
    // "843.00" gives "10.00" USDT at 84.3. The rupees to be credited are the caller's own text,
    // unchanged.
    return { usdt: (Number(amount) / USDT_INR).toFixed(2), creditInr: amount };
  });

  app.get('/v1/pay/bank', (request) => bankOf(sessions.require(request)).bank);
  app.put<{ Body: { accountName: string; ifsc: string; account: string } }>(
    '/v1/pay/bank',
    {
      schema: {
        body: {
          type: 'object',
          required: ['accountName', 'ifsc', 'account'],
          properties: {
            accountName: { type: 'string', minLength: 1, maxLength: 120 },
            ifsc: { type: 'string', pattern: '^[A-Z]{4}0[A-Z0-9]{6}$' },
            account: { type: 'string', pattern: '^\\d{9,18}$' },
          },
        },
      },
    },
    (request) => {
      const { accountName, ifsc, account } = request.body;
      // A number made of zeros alone fits the schema's pattern, so it is refused here, before the
      // stored bank is touched.
      if (/^0+$/.test(account))
        throw new Refusal(400, 'The bank does not know this account.', { code: 'account_unknown' });
      // Of the account number just the last four digits are kept: "123456789" is stored as "6789".
      const bank: Bank = { linked: true, accountName, ifsc, accountLast4: account.slice(-4) };
      return (bankOf(sessions.require(request)).bank = bank);
    },
  );
  app.delete('/v1/pay/bank', (request) => (bankOf(sessions.require(request)).bank = { linked: false }));
};
