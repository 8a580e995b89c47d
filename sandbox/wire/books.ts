import { FACE, priceOf, remaining, rupees, type Order, type Side } from '../book';
import type { ListedMarket } from '../world';

/** Prices are texts in rupees, quantities are numbers of shares. */
interface Level {
  price: string;
  qty: number;
  source?: 'order' | 'complement';
}
interface DisplayRow {
  price: string;
  qty: number;
  kind: 'ask' | 'bid';
  /** "mint" makes new shares with a buyer of the other side; "burn" gives shares back together with a seller. */
  route: 'p2p' | 'mint' | 'burn';
}

const DEPTH = 20;

/** Adds up what waits at each price, best price first; the orders come in that order already. */
function levelsOf(orders: Order[], side: Side): { price: number; qty: number }[] {
  const levels: { price: number; qty: number }[] = [];
  for (const order of orders) {
    const price = priceOf(side, order.yesPrice);
    const last = levels.at(-1);
    if (last?.price === price) last.qty += remaining(order);
    else if (levels.length === DEPTH) break;
    else levels.push({ price, qty: remaining(order) });
  }
  return levels;
}

/** For one side: who would buy its shares, and who would part with them, by how they do it. */
function interestIn(market: ListedMarket, side: Side) {
  const [buying, selling] = side === 'yes' ? [market.bids, market.asks] : [market.asks, market.bids];
  const own = (order: Order) => order.side === side;
  const other = (order: Order) => order.side !== side;
  return {
    buyers: levelsOf(buying.filter(own), side),
    burners: levelsOf(buying.filter(other), side),
    sellers: levelsOf(selling.filter(own), side),
    minters: levelsOf(selling.filter(other), side),
    /** Both ways together, as an order meets them. */
    bids: levelsOf(buying, side),
    asks: levelsOf(selling, side),
  };
}
type Interest = ReturnType<typeof interestIn>;

const text = ({ price, qty }: { price: number; qty: number }) => ({ price: rupees(price), qty });
const NOTHING = { price: '5.00', qty: 0 };

function display(side: Side, { buyers, burners, sellers, minters, asks }: Interest, mark: string) {
  const row =
    (kind: DisplayRow['kind'], route: DisplayRow['route']) => (level: { price: number; qty: number }) => ({
      ...text(level),
      kind,
      route,
    });
  const falling = (a: DisplayRow, b: DisplayRow) => Number(b.price) - Number(a.price);
  const bids = [...buyers.map(row('bid', 'p2p')), ...burners.map(row('bid', 'burn'))].sort(falling);
  const offers = [...sellers.map(row('ask', 'p2p')), ...minters.map(row('ask', 'mint'))].sort((a, b) =>
    falling(b, a),
  );
  const bestBuy = asks[0]
    ? { ...text(asks[0]), route: offers[0]!.route }
    : { ...NOTHING, route: 'indicative' };
  return {
    outcomeKey: side,
    mark,
    summary: { bestBuy, topBid: bids[0] ?? null, topAsk: offers[0] ?? null },
    bids,
    asks: offers,
  };
}

/** The book as people trade against it: at what prices they can buy and sell each side now. */
export function retailBook(market: ListedMarket) {
  const yes = interestIn(market, 'yes');
  const no = interestIn(market, 'no');
  const marks = { yes: rupees(market.lastYes), no: rupees(FACE - market.lastYes) };
  const levels = ({ buyers, burners }: Interest): Level[] =>
    [
      ...buyers.map((level) => ({ ...text(level), source: 'order' as const })),
      ...burners.map((level) => ({ ...text(level), source: 'complement' as const })),
    ].sort((a, b) => Number(b.price) - Number(a.price));
  const spread = yes.asks[0] && no.asks[0] ? (yes.asks[0].price + no.asks[0].price - FACE) / 100 : null;
  return {
    marketNo: market.marketNo,
    yesLevels: levels(yes),
    noLevels: levels(no),
    indicative: marks,
    spreadInr: spread,
    spreadPolicy: { maxIndicativeSpread: 0.3 },
    tick: { min: 0.01, max: 9.99, step: 0.01 },
    bestExecutable: {
      buyYes: yes.asks[0] ? text(yes.asks[0]) : NOTHING,
      buyNo: no.asks[0] ? text(no.asks[0]) : NOTHING,
    },
    display: {
      mintSpreadInr: spread,
      yes: display('yes', yes, marks.yes),
      no: display('no', no, marks.no),
    },
  };
}

/** The same orders by contract: who buys and who sells which side. */
function contractBook(market: ListedMarket, seq: number, ts: number) {
  const yes = interestIn(market, 'yes');
  const no = interestIn(market, 'no');
  const list = (levels: { price: number; qty: number }[]) =>
    levels.map(({ price, qty }) => ({ price: rupees(price), totalQuantity: qty }));
  return {
    marketNo: market.marketNo,
    seq,
    ts,
    buy: { bids: list(yes.buyers), asks: list(no.buyers) },
    sell: { bids: list(no.sellers), asks: list(yes.sellers) },
    unified: { bids: list(yes.bids), asks: list(yes.asks) },
    indicative: { yes: rupees(market.lastYes), no: rupees(FACE - market.lastYes) },
    matchEngineSeq: String(seq),
  };
}

/** What the market channel sends whenever something about a market has changed. */
export function marketSnapshot(market: ListedMarket, seq: number, ts: number) {
  const { display: retailDisplay, ...retail } = retailBook(market);
  const marks = { yes: rupees(market.lastYes), no: rupees(FACE - market.lastYes) };
  return {
    v: 1 as const,
    marketNo: market.marketNo,
    seq,
    ts,
    book: contractBook(market, seq, ts),
    quote: marks,
    lastPrice: { ...marks, tsUnix: Math.floor(market.lastTradeAtMs / 1000) },
    trades: market.trades
      .slice(-10)
      .reverse()
      .map(({ tradeId, yesPrice, shares, atMs, kind }) => ({
        tradeId,
        yesPrice: rupees(yesPrice),
        noPrice: rupees(FACE - yesPrice),
        matchedShares: shares,
        createdAt: atMs,
        kind,
      })),
    tradeTotal: market.tradeCount,
    tradeVolume: rupees(market.tradeVolume),
    status: market.status,
    retail,
    retailDisplay,
    empty: false,
  };
}

/** What the catalog channel says about a market: the few figures that a card shows. */
export function catalogMark(market: ListedMarket) {
  const { buyYes, buyNo } = bestPrices(market);
  return {
    marketNo: market.marketNo,
    yesRealtimePrice: rupees(market.lastYes),
    noRealtimePrice: rupees(FACE - market.lastYes),
    buyYesPrice: buyYes,
    buyNoPrice: buyNo,
    status: market.status,
    tradeVolume: rupees(market.tradeVolume),
    tradeTotal: market.tradeCount,
  };
}

export function bestPrices({ asks, bids }: ListedMarket) {
  return {
    buyYes: asks[0] ? rupees(asks[0].yesPrice) : null,
    buyNo: bids[0] ? rupees(FACE - bids[0].yesPrice) : null,
  };
}
