/*
 * Answers the wallet and portfolio requests from the account that sessions.require gives for the
 * request, so both tell of the same ledger and holdings. Lists with a total are filtered first,
 * then counted, then cut to a page, so the total tells how many lines matched and not how many are
 * sent. The agent request is the route that sets money moving: it opens a movement, answers at
 * once, and leaves the approval to a later call of decide.
 */
import type { FastifyRequest } from 'fastify';
import type { LedgerLine } from '../accounts';
import { cut, pageOf, type Area } from '../area';
import { awaitDeposit, decide, later, paymentRules, withdrawalsLeft } from '../payments';
import { movementsOf, type Movement } from '../saved';
import { activityItem, dashboard, ledgerRow, walletAnswer } from '../wire/money';
import { closedPosition, isClosed, openPositions } from '../wire/orders';

/** An agent has counted the money after so long. */
const AGENT_MS = 60_000;

/** The wallet and the portfolio: the same money, told twice. */
export const area: Area = (app, { world, sessions, switches }) => {
  app.get('/v1/wallet', (request) => {
    const account = sessions.require(request);
    return walletAnswer(account, paymentRules(switches), withdrawalsLeft(account, world.now()));
  });
  app.get('/v1/wallet/ledger', (request) => {
    // Copied first, because reverse works in place and would turn round the account's own ledger.
    const lines = [...sessions.require(request).ledger].reverse();
    return { data: cut(lines, pageOf(request.query)).map(ledgerRow), total: lines.length };
  });

  type Movements = { Querystring: { kind?: string; status?: string } };
  const movements = (request: FastifyRequest<Movements>) => {
    const { kind, status = 'all' } = request.query;
    // A missing kind lets each kind through, and so does the status "all". The filter also gives a
    // new array, which the reverse below may turn round without touching what movementsOf
    // returned.
    const rows = movementsOf(sessions.require(request)).filter(
      (one) => (!kind || one.kind === kind) && (status === 'all' || one.status === status),
    );
    return { data: cut(rows.reverse(), pageOf(request.query)).map(movementRow), total: rows.length };
  };
  app.get<Movements>('/v1/wallet/movements', movements);
  app.get<Movements>('/v1/wallet/agent-requests', movements);
  app.post<{ Body: { amountMinor: number } }>(
    '/v1/wallet/agent-requests',
    {
      schema: {
        body: {
          type: 'object',
          required: ['amountMinor'],
          properties: { amountMinor: { type: 'integer', minimum: 100, maximum: 1_000_000_000 } },
        },
      },
    },
    (request) => {
      const account = sessions.require(request);
      const { amountMinor } = request.body;
      const movement = awaitDeposit(world, account, amountMinor);
      // The same movement object goes into the answer now and to decide after AGENT_MS, so the
      // client has to ask again to see the approval.
      later(world, AGENT_MS, () => decide(world, account, movement, 'approved'));
      return { data: movementRow(movement) };
    },
  );

  app.get('/v1/portfolio', (request) => dashboard(sessions.require(request)));
  app.get('/v1/portfolio/summary', (request) => {
    const { userId, summary } = dashboard(sessions.require(request));
    return { ok: true, userId, ...summary };
  });
  app.get('/v1/portfolio/earnings', (request) => {
    const { userId, earnings } = dashboard(sessions.require(request));
    return { ok: true, userId, ...earnings };
  });
  app.get<{ Querystring: { source?: string } }>('/v1/portfolio/activity', (request) => {
    const { source } = request.query;
    const lines = sessions.require(request).ledger.filter((line) => !source || line.source === source);
    const page = cut(lines.reverse(), pageOf(request.query));
    // A market that the world does not hold gives undefined here instead of an error, and
    // activityItem is then called without metadata.
    const eventOf = ({ ref }: LedgerLine) => world.markets.get(ref.marketNo ?? '')?.event;
    return { items: page.map((line) => activityItem(line, eventOf(line)?.metadata)), total: lines.length };
  });

  app.get<{ Querystring: Partial<Record<string, string>> }>('/v1/portfolio/positions', (request) => {
    const { status = 'open', marketNo, cursor, summaryOnly, includeSparkline } = request.query;
    const holdings = [...sessions.require(request).holdings.values()]
      .filter(({ market }) => !marketNo || market.marketNo === marketNo)
      .sort((a, b) => b.lastTradeAtMs - a.lastTradeAtMs);
    // The way of the YES price over the last trades, in percent.
    const withSparkline = <Row extends { marketNo: string }>(row: Row) => {
      // Just the exact text "false" leaves the sparkline out. Otherwise up to 24 of the last
      // prices are sent, divided by ten: a yes of 655 becomes 65.5.
      if (includeSparkline === 'false') return row;
      const history = world.markets.get(row.marketNo)?.history ?? [];
      return { ...row, sparkline: history.slice(-24).map(({ yes }) => yes / 10) };
    };
    if (status === 'open') {
      const positions = holdings.flatMap(openPositions).map(withSparkline);
      return { positions, summary: addUp(positions, 'costBasis', 'unrealizedPnl'), nextCursor: null };
    }
    const rows = holdings.filter(isClosed).map(closedPosition);
    // The cursor is an offset written as text. With 25 rows and a limit of 10, cursor "10" gives
    // rows 10 to 19 and the next cursor "20"; that one gives the last five and null.
    const offset = Number(cursor ?? 0);
    const { limit } = pageOf(request.query, 10);
    return {
      positions: summaryOnly === 'true' ? [] : rows.slice(offset, offset + limit).map(withSparkline),
      summary: addUp(rows, 'totalInvested', 'totalReturns'),
      nextCursor: offset + limit < rows.length ? String(offset + limit) : null,
    };
  });
};

const movementRow = ({ atMs: _atMs, ...movement }: Movement) => movement;

/**
 * Adds up two columns of decimal strings and names the sums alike for open and closed positions:
 * "12.50" and "7.25" give "19.75", and no rows give "0.00".
 */
function addUp<Key extends string>(rows: Record<Key, string>[], invested: Key, returns: Key) {
  const total = (key: Key) => rows.reduce((all, row) => all + Number(row[key]), 0).toFixed(2);
  return { totalInvested: total(invested), totalReturns: total(returns) };
}
