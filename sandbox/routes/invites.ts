/*
 * Runs two ways of earning from invited people: a referral code with a bonus for each friend, and
 * an affiliate programme with applications, commissions and payouts. The state lives in records
 * fetched for each account and changed in place, while totals are summed anew from friends and
 * earnings on each request. An affiliate moves from no status or a rejection to pending; only an
 * approved one may change the code or move money. Amounts are whole minor units, a hundred to the
 * rupee.
 */
import type { FastifyRequest } from 'fastify';
import type { Account } from '../accounts';
import { cut, pageOf, type Area } from '../area';
import { total } from '../book';
import {
  AFFILIATE_TERMS,
  affiliateOf,
  balanceOf,
  bonusOf,
  broughtBy,
  checkNewCode,
  claim,
  dayOf,
  earningsOf,
  REFERRAL_BONUS,
  referralOf,
  referredBy,
  transferEarnings,
} from '../invites';
import { Refusal } from '../refusal';
import { iso } from '../wire/markets';

const text = (maxLength: number) => ({ type: 'string', minLength: 1, maxLength });
/**
 * Builds route options with a body schema. The keys of the first record become the list of
 * required fields, so a field can't be declared required without having a rule.
 */
const body = (required: Record<string, object>, optional: Record<string, object> = {}) => ({
  schema: {
    body: { type: 'object', required: Object.keys(required), properties: { ...required, ...optional } },
  },
});
/**
 * Shared by both payout routes: whole numbers from 1 up. The real minimum and the balance are
 * checked later by checkAmount.
 */
const amount = body({ amountMinor: { type: 'integer', minimum: 1 } });
const APPLICATION = {
  name: text(120),
  email: text(255),
  mobile: text(20),
  state: text(80),
  city: text(80),
  channel: { enum: ['telegram', 'instagram', 'facebook', 'twitter', 'youtube', 'other'] },
  communitySize: { type: 'integer', minimum: 0 },
  communityName: text(160),
  communityUrl: text(500),
};

type Code = { Body: { code: string } };
type Amount = { Body: { amountMinor: number } };

/** Inviting friends, and the affiliate programme: both really pay. */
export const area: Area = (app, { world, sessions }) => {
  const linkTo = (request: FastifyRequest, path: string) => `${request.protocol}://${request.host}${path}`;

  const referralLink = (request: FastifyRequest, { referralCode }: Account) =>
    linkTo(request, `/r/${encodeURIComponent(referralCode)}`);
  app.get('/v1/me/referrals', (request) => {
    const account = sessions.require(request);
    const friends = referredBy(world, account);
    // The phone is reduced to its last four digits, so one user never gets a friend's full number;
    // a friend without a phone gets null.
    const referrals = friends.map((friend) => ({
      userNo: friend.userNo,
      username: friend.username,
      phoneLast4: friend.phone?.slice(-4) ?? null,
      createdAt: iso(friend.createdAtMs),
      status: bonusOf(friend).status,
      amountMinor: bonusOf(friend).amount,
    }));
    // Only credited bonuses go into earnedMinor, while referredCount and the list include friends
    // with any bonus status.
    const credited = referrals.filter(({ status }) => status === 'credited');
    // The map above made a new array, so reversing it in place leaves the list of friends as it
    // was.
    return {
      data: {
        code: account.referralCode,
        referralLink: referralLink(request, account),
        canChangeCode: !referralOf(account).hasChangedCode,
        referredByApplied: account.referredBy !== null || account.affiliatedTo !== null,
        programEnabled: true,
        referrerBonusMinor: REFERRAL_BONUS,
        refereeBonusMinor: REFERRAL_BONUS,
        referredCount: referrals.length,
        earnedMinor: total(credited.map(({ amountMinor }) => amountMinor)),
        referrals: referrals.reverse(),
      },
    };
  });
  app.patch<Code>('/v1/me/referrals', body({ code: text(24) }), (request) => {
    const account = sessions.require(request);
    const state = referralOf(account);
    if (state.hasChangedCode) throw onlyOnce();
    // Its result is not used, so it can refuse a code only by throwing. It therefore has to run
    // before the code and the flag are written, or a refused code would use up the single change.
    checkNewCode(world, request.body.code);
    account.referralCode = request.body.code;
    state.hasChangedCode = true;
    return { data: { code: account.referralCode, referralLink: referralLink(request, account) } };
  });
  app.post<Code>('/v1/me/referrals/claim', body({ code: text(4096) }), (request) => {
    const program = claim(world, sessions.require(request), request.body.code);
    return { data: { applied: true, program } };
  });

  // The whole affiliate page in one answer. Applying and changing the code return it too, so the
  // client gets the new state without asking again.
  const mine = (request: FastifyRequest) => {
    const account = sessions.require(request);
    const { status, code, hasChangedCode, rejectionReason, application } = affiliateOf(account);
    const { phone, email } = account;
    const people = broughtBy(world, account);
    const earnings = earningsOf(world, account);
    const { earned, toDeposit, toWithdraw } = balanceOf(world, account);
    const invested = total(earnings.map((one) => one.invested));
    // Suspended and blocked affiliates still see their code and link, though requireAffiliate lets
    // them do nothing with the programme. Pending, rejected and new users get null.
    const isIn = status === 'approved' || status === 'suspended' || status === 'blocked';
    // What was entered in an application overrides the account's email and phone, which fill the
    // form before that. Active users are counted as distinct accounts with at least one earning
    // tied to a market: three such earnings from two friends give 2.
    return {
      data: {
        status,
        referralCode: isIn ? code : null,
        referralLink: isIn ? linkTo(request, `/register?affiliate=${encodeURIComponent(code)}`) : null,
        canChangeCode: isIn && !hasChangedCode,
        rejectionReason,
        application: { email, mobile: phone, ...application },
        referredUsers: people.length,
        activeReferredUsers: new Set(earnings.filter(({ market }) => market).map((one) => one.account)).size,
        tradingVolumeMinor: invested,
        totalDepositMinor: total(people.map(({ deposits }) => deposits)),
        totalInvestmentMinor: invested,
        earnedMinor: earned,
        availableDepositMinor: toDeposit,
        availableWithdrawMinor: toWithdraw,
        ...AFFILIATE_TERMS,
      },
    };
  };
  // Guards the routes that change the code or move money; reading the pages needs only a session.
  const requireAffiliate = (request: FastifyRequest) => {
    const account = sessions.require(request);
    if (affiliateOf(account).status === 'approved') return account;
    throw new Refusal(403, 'You are not in the affiliate programme.', { code: 'not_affiliate' });
  };

  app.get('/v1/me/affiliate', mine);
  app.post<{ Body: object }>(
    '/v1/me/affiliate/applications',
    body(APPLICATION, { otherChannel: text(80) }),
    (request) => {
      const affiliate = affiliateOf(sessions.require(request));
      // A null status means that nobody has applied yet. A rejected user may apply again, which
      // clears the old reason and replaces the old application.
      if (affiliate.status !== null && affiliate.status !== 'rejected')
        throw new Refusal(409, 'You have applied already.', { code: 'application_open' });
      Object.assign(affiliate, { status: 'pending', rejectionReason: null, application: request.body });
      return mine(request);
    },
  );
  app.patch<Code>('/v1/me/affiliate/code', body({ code: text(64) }), (request) => {
    const account = requireAffiliate(request);
    const affiliate = affiliateOf(account);
    // This flag belongs to the affiliate code and is separate from the one for the referral code,
    // so a user can change each of them once.
    if (affiliate.hasChangedCode) throw onlyOnce();
    checkNewCode(world, request.body.code);
    Object.assign(affiliate, { code: request.body.code, hasChangedCode: true });
    return mine(request);
  });

  // The total counts the rows before the cut, so a client can tell how many pages there are.
  const page = <Row>(request: FastifyRequest, rows: Row[]) => {
    const asked = pageOf(request.query);
    return { data: cut(rows, asked), page: asked, total: rows.length };
  };
  app.get('/v1/me/affiliate/referrals', (request) => {
    const account = sessions.require(request);
    const earnings = earningsOf(world, account);
    const newestFirst = broughtBy(world, account).sort((a, b) => b.createdAtMs - a.createdAtMs);
    const rows = newestFirst.map((friend) => {
      // Accounts are matched by identity, so earnings must hold the same account objects that
      // broughtBy returns.
      const own = earnings.filter((one) => one.account === friend);
      const invested = total(own.map((one) => one.invested));
      // For a friend without earnings this is -Infinity, which is no valid time; the length check
      // below gives null instead of formatting it.
      const lastMs = Math.max(...own.map(({ atMs }) => atMs));
      return {
        userNo: friend.userNo,
        username: friend.username,
        joinedAt: iso(friend.createdAtMs),
        volumeMinor: invested,
        depositMinor: friend.deposits,
        investmentMinor: invested,
        commissionMinor: total(own.map((one) => one.amount)),
        lastActiveAt: own.length > 0 ? iso(lastMs) : null,
      };
    });
    return page(request, rows);
  });
  app.get('/v1/me/affiliate/earnings/days', (request) => {
    // Adds up the earnings of each day under its text from dayOf: 300 and 200 on one day make a
    // single row of 500. Days without earnings get no row.
    const days = new Map<string, number>();
    for (const { atMs, amount: earned } of earningsOf(world, sessions.require(request)))
      days.set(dayOf(atMs), (days.get(dayOf(atMs)) ?? 0) + earned);
    const rows = [...days].map(([date, amountMinor]) => ({ date, amountMinor }));
    // Sorting the dates as text puts the newest first only as long as dayOf writes the year, then
    // the month, then the day, with padded numbers.
    return page(
      request,
      rows.sort((a, b) => b.date.localeCompare(a.date)),
    );
  });
  app.get<{ Params: { date: string } }>('/v1/me/affiliate/earnings/days/:date', (request) => {
    const { date } = request.params;
    const ofDay = earningsOf(world, sessions.require(request)).filter(({ atMs }) => dayOf(atMs) === date);
    // Groups by market object, in order of first appearance. Earnings without a market share one
    // row whose number and title are null. Two earnings of 40 and 60 from one friend in one market
    // give an amount of 100 and one referred user.
    const markets = [...new Set(ofDay.map(({ market }) => market))].map((market) => {
      const own = ofDay.filter((one) => one.market === market);
      return {
        marketNo: market?.marketNo ?? null,
        marketTitle: market?.title ?? null,
        amountMinor: total(own.map((one) => one.amount)),
        referredUsers: new Set(own.map((one) => one.account)).size,
      };
    });
    return { data: { date, markets } };
  });

  // Both bounds are inclusive: exactly the minimum or exactly the whole balance may be moved. The
  // minimum is tested first, so a small amount is refused as too low even when the balance is
  // smaller still.
  const checkAmount = (wanted: number, available: number) => {
    const { minPayoutMinor } = AFFILIATE_TERMS;
    if (wanted < minPayoutMinor)
      throw new Refusal(400, `Move at least ₹${minPayoutMinor / 100}.`, { code: 'amount_low' });
    if (wanted > available)
      throw new Refusal(409, 'That is more than is available.', { code: 'amount_high' });
  };
  app.post<Amount>('/v1/me/affiliate/transfer-to-deposit', amount, (request) => {
    const account = requireAffiliate(request);
    const { amountMinor } = request.body;
    // The check and the transfer run in one synchronous handler, so no other request can change
    // the balance between them. Adding an await here would break that.
    checkAmount(amountMinor, balanceOf(world, account).toDeposit);
    return { data: transferEarnings(world, account, amountMinor) };
  });
  // Only notes what is wanted: the money leaves with the payout that the payment servers begin.
  app.post<Amount>('/v1/me/affiliate/withdrawals', amount, (request) => {
    const account = requireAffiliate(request);
    const { amountMinor } = request.body;
    checkAmount(amountMinor, balanceOf(world, account).toWithdraw);
    // Sets the wish and does not add to it: asking for 50000 and then 70000 leaves 70000.
    affiliateOf(account).requested = amountMinor;
    return { data: { amountMinor } };
  });

  // Tells the client whether to congratulate a newly approved affiliate. The code is sent only
  // while that is still due.
  const celebration = ({ status, code, isCelebrated }: ReturnType<typeof affiliateOf>) => {
    const pending = status === 'approved' && !isCelebrated;
    return { data: { pending, referralCode: pending ? code : null } };
  };
  app.get('/v1/me/affiliate/celebration', (request) => celebration(affiliateOf(sessions.require(request))));
  // The flag is set before the answer is built, so pending is false in it.
  app.post('/v1/me/affiliate/celebration/seen', (request) =>
    celebration(Object.assign(affiliateOf(sessions.require(request)), { isCelebrated: true })),
  );
};

/**
 * A function, so each refusal is a new error with its own stack. It may stand below the routes
 * because they call it only when a request comes, after the module has loaded.
 */
const onlyOnce = () => new Refusal(403, 'You have changed your code already.', { code: 'code_changed' });
