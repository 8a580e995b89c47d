/*
 * Serves the casino tables over plain requests and over a live channel. One Casino holds the games
 * for all of the routes, and documentOf turns an unknown game into a 404 for each of them. The
 * channel sends the same document as the round route, wrapped in a numbered frame: one on
 * subscribing, and more whenever the casino reports a match.
 */
import { pageOf, type Area } from '../area';
import { Casino } from '../casino/casino';
import { notFound, Refusal } from '../refusal';
import { retailBook } from '../wire/books';
import { marketDetail } from '../wire/markets';

type OfGame = { Params: { game: string }; Querystring: { match?: string } };

/** The tables: the lobby, the current round of each game with its markets, and the rounds that are over. */
export const area: Area = (app, { world, sessions, live, switches }) => {
  const casino = new Casino(world, switches);
  const documentOf = (game: string, match?: string) => {
    const document = casino.document(game, match);
    if (!document) throw notFound('Game');
    return document;
  };

  app.get('/v1/casino/lobby', () => ({ data: { games: casino.lobby() } }));
  app.get<OfGame>('/v1/casino/:game/round', ({ params: { game }, query: { match } }) => {
    const metadata = documentOf(game, match);
    const markets = casino.markets(game, match).map((market) => {
      return { ...marketDetail(market, false), retailBook: retailBook(market) };
    });
    return { data: { metadata, markets } };
  });
  app.get<OfGame>('/v1/casino/:game/rounds', ({ params: { game }, query }) => {
    // The document is not used; the call is there to refuse an unknown game before its history is
    // read.
    documentOf(game);
    const page = pageOf(query);
    return { ...page, total: 1000, data: casino.history(game, page) };
  });
  app.get<OfGame>('/v1/casino/:game/my-rounds', (request) => {
    const { game } = request.params;
    documentOf(game);
    const rounds = casino.roundsOf(sessions.require(request), game);
    const { limit, offset } = pageOf(request.query);
    return { limit, offset, total: rounds.length, data: rounds.slice(offset, offset + limit) };
  });

  // "zorbat" is the list of matches, "zorbat-90001" one of them.
  const frame = (key: string) => {
    // "zorbat-90001" splits into the game and the match "90001". Plain "zorbat" leaves the match
    // undefined, which asks for the list.
    const [game = '', match] = key.split('-');
    return { v: 1, key, seq: live.nextSeq(), doc: documentOf(game, match) };
  };
  live.addChannel('casino', {
    keyOf({ marketNo = '' }) {
      if (switches.flags.get('casinoStream') === false) {
        throw new Refusal(503, 'The stream is off.', { code: 'casino_stream_disabled' });
      }
      // Checks the form only, a match number of 1 to 12 digits. Whether there is such a document
      // shows when the first frame is built.
      if (/^zorbat(-\d{1,12})?$/.test(marketNo)) return marketNo;
      throw new Refusal(400, 'No such table', { code: 'invalid_subscribe' });
    },
    first: frame,
  });
  // A change in one match also changes the list, so both keys get a frame. Without subscribers no
  // frame is built and no sequence number is drawn.
  casino.onMatch = (matchId) => {
    for (const key of ['zorbat', `zorbat-${matchId}`])
      if (live.hasSubscribers('casino', key)) live.publish('casino', key, frame(key));
  };
};
