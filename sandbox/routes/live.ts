/*
 * Feeds three live channels: one for each user, one for the whole catalog and one for each market.
 * User events are turned into inbox notices and published at once, while market changes are
 * gathered and sent together. Each channel names its subscribers' key, and the catalog and market
 * channels also give a first snapshot so that later frames have something to build on.
 */
import type { Area } from '../area';
import { Refusal } from '../refusal';
import { noticeOf, noticesOf } from '../notices';
import { catalogMark, marketSnapshot } from '../wire/books';
import type { ListedMarket } from '../world';

/** The user, catalog and market channels. */
export const area: Area = (_app, { world, sessions, live, switches }) => {
  live.addChannel('user', {
    keyOf({ accessToken }) {
      const account = sessions.accountOf(accessToken ?? '');
      if (!account) throw new Refusal(401, 'Sign in again.', { code: 'unauthorized' });
      return String(account.id);
    },
  });
  // The notice is stored before the switch is looked at, so the inbox fills even while the stream
  // of user events is off.
  world.onUserEvent((event) => {
    const notice = noticeOf(event);
    if (notice) {
      const notices = noticesOf(event.account);
      const about = { readAtMs: null, createdAtMs: world.now(), marketTitle: event.market?.title ?? null };
      // The number in the id is the place in the inbox: the third notice of account 7 is n-7-3.
      // Ids stay unique only as long as notices are never removed.
      notices.push({ id: `n-${event.account.id}-${notices.length + 1}`, ...about, ...notice });
    }
    if (switches.flags.get('userEvents') === false) return;
    const { partial, first, ...details } = event.payload;
    const { amountMinor } = details;
    const payload = event.eventType === 'CASINO_BET_SETTLED' ? { amountMinor } : details;
    // A complete fill gives fully_filled, the first partial one partial_started and later partial
    // ones none. It is sent only with ORDER_MATCHED.
    const action = !partial ? 'fully_filled' : first ? 'partial_started' : 'none';
    live.publish('user', String(event.account.id), {
      v: 1,
      seq: live.nextSeq(),
      ts: world.now(),
      userId: event.account.id,
      eventType: event.eventType,
      payload,
      ...(event.market && { marketTitle: event.market.title }),
      ...(event.eventType === 'ORDER_MATCHED' && { notificationAction: action }),
      ...(notice && { unreadFlag: true }),
    });
  });

  // The last catalog mark sent for each market, as text. Weak keys let markets that are gone be
  // collected.
  let lastMarks = new WeakMap<ListedMarket, string>();
  live.addChannel('catalog', {
    keyOf: () => 'all',
    first: () => {
      // Whoever comes now has not heard what was published last: it counts as news again.
      lastMarks = new WeakMap();
      const shown = [...world.events.values()]
        .flatMap(({ markets, isListed }) => (isListed ? markets : []))
        .filter(({ status }) => status === 'open' || status === 'suspended');
      const cards = Object.fromEntries(shown.map((market) => [market.marketNo, catalogMark(market)]));
      return { v: 1, seq: live.nextSeq(), ts: world.now(), cards };
    },
  });
  live.addChannel('market', {
    keyOf: ({ marketNo }) => world.market(marketNo?.trim() ?? '').marketNo,
    first: (marketNo) => marketSnapshot(world.market(marketNo), live.nextSeq(), world.now()),
  });

  // A burst of orders makes one frame for each market, sent when the burst is over.
  const changed = new Set<ListedMarket>();
  const send = () => {
    for (const market of changed) {
      if (live.hasSubscribers('market', market.marketNo)) {
        live.publish('market', market.marketNo, marketSnapshot(market, live.nextSeq(), world.now()));
      }
      if (!market.event.isListed || !live.hasSubscribers('catalog', 'all')) continue;
      const mark = catalogMark(market);
      const text = JSON.stringify(mark);
      // A change that leaves the catalog mark as it was is not published there, though the
      // market's own subscribers have already had their frame.
      if (lastMarks.get(market) === text) continue;
      lastMarks.set(market, text);
      live.publish('catalog', 'all', { v: 1, seq: live.nextSeq(), ts: world.now(), ...mark });
    }
    changed.clear();
  };
  world.onMarketChange((market) => {
    // Only the first change of a burst schedules a send. Because send empties the set at its end,
    // the next change schedules again.
    if (changed.size === 0) setImmediate(send);
    changed.add(market);
  });
};
