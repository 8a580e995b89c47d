/*
 * Keeps one market trading from a timer in this process, with a crowd account credited up front,
 * until the caller calls the returned function. That function also checks that the book really
 * moved.
 */
import { priceOf } from '../../sandbox/book';
import type { Servers } from '../../sandbox/servers';

const BOOK_MS = 100;

/** Two traders take one share after the other from both sides, so that book, mark and price move each time. */
export function moveBook({ world }: Servers, marketNo: string) {
  const market = world.market(marketNo);
  const account = world.accounts.open({ crowd: true });
  world.accounts.credit(account, 1e12, { category: 'deposit', txType: 'DEPOSIT', label: 'Crowd' });
  const [startMs, trades] = [Date.now(), market.tradeCount];
  let times = 0;
  const timer = setInterval(() => {
    times += 1;
    // The first order buys no against the best bid, the next yes against the best ask; an empty
    // side skips its turn.
    const side = times % 2 === 0 ? 'yes' : 'no';
    const best = side === 'yes' ? market.asks[0] : market.bids[0];
    if (best) {
      const price = priceOf(side, best.yesPrice);
      world.exchange.place({ account, market, side, intent: 'buy', price, shares: 1 });
    }
  }, BOOK_MS);
  // At most about ten trades a second are possible: 40 in 5 s make 8 and pass, 20 make 4 and
  // throw.
  return () => {
    clearInterval(timer);
    const perSecond = (market.tradeCount - trades) / ((Date.now() - startMs) / 1000);
    if (perSecond < 5) throw new Error(`The book changed only ${perSecond.toFixed(1)} times a second.`);
  };
}
