/** Opens the pages that sell markets, as the stand-in servers list them, and presses every button there. */
import { request } from 'node:http';

import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { makeMutable } from 'react-native-reanimated';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import type { ReactTestInstance } from 'react-test-renderer';

import { completeSignIn } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { uiActions } from '@/core/store/ui';
import { initI18n } from '@/i18n';
import { sideNames } from '@/market/sides';
import { pass } from '@/realtime/phone.fixture';
import { lightTheme } from '@/theme/theme';

import type { Side } from '../../sandbox/book';
import { bookmarksOf } from '../../sandbox/saved';
import { type Servers, startServers } from '../../sandbox/servers';
import { type ListedMarket, World } from '../../sandbox/world';
import { EventDetailScreen } from './event/EventDetailScreen';
import { HomeAllFeedPage } from './explore/HomeAllFeedPage';
import { MarketTradeCTAs } from './market-detail/footer/MarketTradeCTAs';
import { MarketDetailHeroSection } from './market-detail/hero/MarketDetailHeroSection';
import { MarketDetailProvider } from './market-detail/MarketDetailProvider';
import { provisionalMarket } from './market-detail/provisionalMarket';
import { SearchResults } from './search/SearchResults';
import { CricketFeedPage } from './sports/cricket/CricketFeedPage';
import { FootballFeedPage } from './sports/football/FootballFeedPage';
import { TennisFeedPage } from './sports/tennis/TennisFeedPage';
import { BitcoinFeedPage } from './topics/bitcoin/BitcoinFeedPage';
import { BookmarksFeedPage } from './topics/BookmarksFeedPage';
import { GenericFeedPage } from './topics/GenericFeedPage';

// Without a layout the lists would draw nothing.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => ({
  ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
  // The parent is 20,000 high and each item 100, so some 200 rows fit at once and a page shows its
  // buttons without being scrolled.
  measureParentSize: () => ({ x: 0, y: 0, width: 400, height: 20_000 }),
  measureFirstChildLayout: () => ({ x: 0, y: 0, width: 400, height: 0 }),
  measureItemLayout: () => ({ x: 0, y: 0, width: 400, height: 100 }),
}));
jest.mock('expo-router', () => ({
  ...jest.requireActual('expo-router'),
  useRouter: () => ({}),
  useNavigationContainerRef: () => ({}),
  useFocusEffect: () => {},
}));

const WORDS = { yes: 'Yes', no: 'No' };

/**
 * Gives two entries for any market, home before away. Where the event has no teams, their fields
 * are undefined, and the callers have to allow for that.
 */
const teamsOf = ({ event: { metadata } }: ListedMarket) => [
  { name: metadata.homeTeamName, short: metadata.homeTeamShortName },
  { name: metadata.awayTeamName, short: metadata.awayTeamShortName },
];

/** How the sides of a market are named. */
function namingOf(market: ListedMarket) {
  const [home, away] = teamsOf(market);
  // Two missing short names are equal too, so the first check keeps events without teams from
  // counting as alike.
  const areAlike = home?.short !== undefined && home.short === away?.short;
  const { yes } = market.labels;
  const naming = yes === null ? 'without names' : yes === WORDS.yes ? 'yes or no' : 'named';
  // Leaves out a missing format and the false of unlike teams. A football market without a format
  // whose side has a name of its own gives "football, named".
  return [market.event.eventType, market.event.metadata.formatString, naming, areAlike && 'alike']
    .filter(Boolean)
    .join(', ');
}

/** The same seed gives the servers the same markets. */
const WORLD = { seed: 1, clock: 'still' } as const;

/**
 * Runs while the file is loaded, because `test.each` needs its table before `beforeAll` has
 * started any server. It therefore builds a world of its own, whose market numbers hold for the
 * servers as well, since both come from WORLD. Of several markets of one kind the last one stays.
 */
function oneOfEach(kindOf: (market: ListedMarket) => string) {
  const kinds = new Map<string, ListedMarket>();
  for (const market of new World(WORLD).openMarkets()) kinds.set(kindOf(market), market);
  return [...kinds];
}
const NAMINGS = oneOfEach(namingOf);
const KINDS = oneOfEach((market) => `${namingOf(market)}, ${market.categorySlug}`);

let servers: Servers;

beforeAll(async () => {
  // Requests go over real sockets here, and Node's streams move on by these three. If they were
  // faked, no answer would come in while the test holds the other timers still.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  await initI18n();
  servers = await startServers({ ...WORLD, port: 0 });
  // The faked clock starts at the time of the servers, so that both sides agree on the current
  // time.
  jest.setSystemTime(servers.now());
  // Whatever host the app asks for, the request goes to the local servers with the same path and
  // query.
  globalThis.fetch = async (resource, init) => {
    const { pathname, search } = new URL(resource instanceof Request ? resource.url : resource);
    return ask(servers.url + pathname + search, init);
  };
  const { account, tokens } = servers.signIn('+919000000001');
  // One market of each kind is saved, so the page of saved markets has every kind to list.
  for (const [, { marketNo }] of KINDS) bookmarksOf(account).add(marketNo);
  store.dispatch(setAuthHydrating(false));
  void store.dispatch(completeSignIn({ ...tokens }));
  await pass(1000);
});
afterAll(() => servers.stop());

/** Component tests have no `fetch` that leaves the process. */
const ask = (url: string, { method = 'GET', headers, body }: RequestInit = {}) =>
  new Promise<Response>((resolve, reject) => {
    // `request` from node:http hands over the body as it was sent and the code below reads it as
    // text, so a compressed answer would be unreadable.
    const plain = { ...Object.fromEntries(new Headers(headers)), 'accept-encoding': 'identity' };
    const sent = request(url, { method, headers: plain }, (answer) => {
      let text = '';
      // Decoding in the stream keeps a character whole when its bytes are split between two
      // chunks, as can happen to the three bytes of "₹".
      answer.setEncoding('utf8').on('data', (part: string) => (text += part));
      answer.on('end', () => resolve(new Response(text, { status: answer.statusCode })));
    });
    sent.on('error', reject).end(body);
  });

/** One label for both sides names neither. */
const isPlain = ({ labels }: ListedMarket, side: Side) =>
  [null, WORDS[side]].includes(labels[side]) || labels.yes === labels.no;

/** Who or what pays a side, in the words of the servers; null where that is a plain yes or no. */
function winnerFor(market: ListedMarket, side: Side): string | null {
  // Tries the sources from the surest to the vaguest: a label of the side's own, then the two
  // parties of an "A vs B" title, then the question itself. In "A vs B", yes pays for A and no for
  // B.
  const { title, labels, event } = market;
  if (!isPlain(market, side)) return labels[side];
  const parties = title.split(' vs ');
  if (parties.length === 2) return parties[side === 'yes' ? 0 : 1]!;
  if (title === 'Will the match end in a draw?') return side === 'yes' ? 'Draw' : null;
  // The lazy group ends at the first " win" or " be relegated", so "Will A win the match?" gives
  // "A".
  const asked = /^Will (.+?) (?:win|be relegated)/.exec(title)?.[1];
  if (!asked || side === 'yes') return asked ?? null;
  const other = teamsOf(market).find(({ name }) => name !== asked)?.name;
  // Where a draw is possible, "no" also pays on a draw and can't be named after the other team.
  // For "Will A win the match?" between A and B, "no" is "Not A" in football but "B" in tennis. It
  // is "Not A" as well when no other team is known.
  const canDraw = event.eventType === 'football' || event.metadata.formatString === 'Test';
  return canDraw || typeof other !== 'string' ? `Not ${asked}` : other;
}

/**
 * Dropping all but letters and digits also removes whatever has a meaning in a regular expression,
 * which lets `isShortFor` build its pattern from the result.
 */
const lettersOf = (text: string) => text.toLowerCase().replace(/[^\p{L}\p{N}]/gu, '');

/** "E. Marsh" is short for Elliot Marsh: all its letters stand in the name, in their order. */
function isShortFor(text: string, name: string, market: ListedMarket) {
  // The short name of a team counts as it stands, since its letters need not occur in the full
  // name. Other texts are matched by letters: "Riv" becomes r.*i.*v, which is found in
  // "rivertown".
  if (teamsOf(market).some((team) => team.name === name && team.short === text)) return true;
  return new RegExp(lettersOf(text).split('').join('.*'), 'u').test(lettersOf(name));
}

interface TradeButton {
  node: ReactTestInstance;
  /** What stands on it, without its price. */
  shown: string;
  spoken: string;
}

/**
 * Collects the texts in the order in which they are drawn, which is why `tradeButtons` can look
 * for the price in the last one.
 */
const textsOf = (node: ReactTestInstance | string): string[] =>
  typeof node === 'string' ? [node] : node.children.flatMap(textsOf);

/**
 * The label of the node itself goes before those of the host elements inside it; without any label
 * the result is empty.
 */
const spokenFor = (node: ReactTestInstance): string =>
  [node, ...node.findAll(({ type }) => typeof type === 'string')]
    .map(({ props }) => (props['aria-label'] ?? props.accessibilityLabel) as string | undefined)
    .find(Boolean) ?? '';

/** Those with a price, and the small ones of home, which have none and say their question instead. */
function tradeButtons(): TradeButton[] {
  return screen.queryAllByRole('button').flatMap((node) => {
    const texts = textsOf(node);
    const label = spokenFor(node);
    // Matches a label that ends in its question or pairing, such as "A, Will A win the match?" or
    // "Yes, A vs B".
    const isSmall = /, .+(\?| vs .+)$/.test(label);
    if (!isSmall && !/^₹[\d.]+$/.test(texts.at(-1) ?? '')) return [];
    const shown = texts.filter((text) => !/^₹|×$/.test(text)).join(' ');
    // Brings the label into the form that `winnerFor` gives. "A to win, ₹6.5" loses its price and
    // then " to win", which leaves "A"; "A not to win" becomes "Not A". Without a label, the shown
    // text is used.
    const name = isSmall ? label.split(', ')[0]! : label.replace(/,? ₹[\d.]+$/, '') || shown;
    const spoken = name.replace(/^(.+) not to win$/, 'Not $1').replace(/ to win$/, '');
    return [{ node, shown: shown || spoken, spoken }];
  });
}

function* partsAround(node: ReactTestInstance) {
  for (let part = node.parent; part; part = part.parent) yield part;
}

/** What stands side by side, in its order. */
function rowsOf(nodes: readonly ReactTestInstance[]): ReactTestInstance[][] {
  // Maps each ancestor to the buttons below it. The row of a button is that of its nearest
  // ancestor with more than one, so neighbours get the very same array and the Set keeps it once.
  // A button without neighbours adds an empty row, which can't hold a duplicate.
  const held = new Map<ReactTestInstance, ReactTestInstance[]>();
  for (const node of nodes)
    for (const part of partsAround(node)) held.set(part, [...(held.get(part) ?? []), node]);
  const rowOf = (node: ReactTestInstance) =>
    [...partsAround(node)].map((part) => held.get(part)!).find((row) => row.length > 1);
  return [...new Set(nodes.map((node) => rowOf(node) ?? []))];
}

/** Presses a button, and gives what is wrong with its name. */
function faultsOf({ node, shown, spoken }: TradeButton): string[] {
  // A request left by the button before would hide that this one opens nothing.
  act(() => void store.dispatch(uiActions.clearTradeRequest()));
  fireEvent.press(node);
  const { tradeRequest } = store.getState().ui;
  if (!tradeRequest) return [`"${shown}" buys nothing`];
  const { marketNo, side } = tradeRequest;
  // The market is read from the world of the servers and not from the app, so a name that the app
  // got wrong can't confirm itself.
  const market = servers.world.market(marketNo);
  const winner = winnerFor(market, side);
  // "Yes" says nothing without its question.
  if (spoken === WORDS[side] && screen.queryAllByText(tradeRequest.title).length === 0)
    return [`"${shown}" buys ${side} of "${market.title}", which stands nowhere`];
  const told = sideNames(tradeRequest);
  // A button that speaks a name has to open a trade in which at least one side is named too.
  if (spoken !== WORDS[side] && !told.yes && !told.no)
    return [`"${shown}" opens a trade of "${market.title}" between a mere yes and no`];
  const question = `${market.title} ${WORDS[side]}`; // whoever hears all of it needs no name
  // Both names are checked on their own, so one button can give two faults. A bare "Yes" or "No"
  // passes only where the market has no better label for that side.
  return [shown, spoken]
    .filter((name) => name !== question && !(isPlain(market, side) && name === WORDS[side]))
    .filter((name) => !(winner && isShortFor(name, winner, market)))
    .map((name) => `"${name}" buys ${side} of "${market.title}", which pays for ${winner ?? WORDS[side]}`);
}

/** One for each market of a group, with its chance. */
const groupChips = () =>
  screen.queryAllByRole('tab').filter((tab) => textsOf(tab).some((text) => text.endsWith('%')));

function expectTrueButtons() {
  const buttons = tradeButtons();
  // A page that drew nothing would otherwise pass, having no button with a fault.
  expect(buttons.length).toBeGreaterThan(1);
  expect(buttons.flatMap(faultsOf)).toEqual([]);
  const shownOn = new Map(buttons.map(({ node, shown }) => [node, shown]));
  const rows = [
    ...rowsOf([...shownOn.keys()]).map((row) => row.map((node) => shownOn.get(node))),
    ...rowsOf(groupChips()).map((row) => row.map((tab) => textsOf(tab)[0])),
  ];
  // Within one row every name must differ, or the user couldn't tell two buttons or two chips
  // apart.
  expect(rows.filter((names) => new Set(names).size < names.length)).toEqual([]);
}

const METRICS = {
  frame: { x: 0, y: 0, width: 400, height: 800 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};

async function open(content: ReactElement) {
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <StoreProviders>
        <ThemeProvider theme={lightTheme}>
          <BottomSheetModalProvider>{content}</BottomSheetModalProvider>
        </ThemeProvider>
      </StoreProviders>
    </SafeAreaProvider>,
  );
  await pass(1500);
}

const page = { contentTopPadding: 0, scrollY: makeMutable(0), isActive: true };
const topic = (feedEventType: string) => ({
  ...page,
  ctx: { title: feedEventType, feedEventType, topicsError: null, refetchTopics: async () => {} },
});

const SEARCH = {
  query: 'win the match',
  scope: { kind: 'all' },
  filters: [],
  selection: [],
  onRemove: () => {},
} as const;

test.each([
  ['home', <HomeAllFeedPage key="" {...page} />, ''],
  ['live cricket matches', <CricketFeedPage key="" {...topic('cricket')} />, ''],
  ['cricket matches without names', <CricketFeedPage key="" {...topic('cricket')} />, 'Champions Cup'],
  ['cricket matches of namesakes', <CricketFeedPage key="" {...topic('cricket')} />, 'Desert Series'],
  ['live tennis matches', <TennisFeedPage key="" {...topic('tennis')} />, ''],
  ['all tennis matches', <TennisFeedPage key="" {...topic('tennis')} />, 'All tournaments'],
  ['football matches', <FootballFeedPage key="" {...topic('football')} />, ''],
  ['a cup to be won', <FootballFeedPage key="" {...topic('football')} />, 'Futures'],
  ['bitcoin markets', <BitcoinFeedPage key="" {...topic('bitcoin')} />, ''],
  ['a topic without a page of its own', <GenericFeedPage key="" {...topic('politics')} />, ''],
  ['saved markets', <BookmarksFeedPage key="" {...page} />, ''],
  ['what is found', <SearchResults key="" {...SEARCH} />, ''],
])('%s', async (_name, content, chip) => {
  await open(content);
  if (chip) {
    // The third column names a filter to press before the check; an empty one leaves the page as
    // it opens.
    fireEvent.press(screen.getAllByRole('button', { name: chip })[0]!);
    await pass(1500);
  }
  expectTrueButtons();
});

/**
 * Several kinds may come from one event; keyed by its number, each event is opened once.
 */
const EVENTS = new Map(KINDS.map(([, { event }]) => [event.eventNo, event.title]));
test.each([...EVENTS])('event %s: %s', async (eventNo) => {
  await open(<EventDetailScreen eventNo={eventNo} />);
  expectTrueButtons();
  // Of a group the card sells one market at a time.
  const groups = rowsOf(groupChips());
  // Starts at the second chip, as the page was already checked as it opened. Each round presses
  // the chip at the same place in every group: groups of three and two chips take two rounds, and
  // the second presses only one chip.
  for (let at = 1; groups.some((chips) => chips[at]); at += 1) {
    for (const chip of groups.flatMap((chips) => chips[at] ?? [])) fireEvent.press(chip);
    expectTrueButtons();
  }
});

test.each(NAMINGS)('the page of a market: %s', async (_naming, { marketNo }) => {
  // The page starts from a provisional market made from the number alone.
  await open(
    <MarketDetailProvider initialMarket={provisionalMarket(marketNo).market} useLiveData>
      <MarketDetailHeroSection />
      <MarketTradeCTAs />
    </MarketDetailProvider>,
  );
  expectTrueButtons();
});
