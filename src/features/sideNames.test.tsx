/** What people read and hear of the two sides of a market, wherever it is sold, held, explained or settled. */
import { render } from '@testing-library/react-native';
import i18next from 'i18next';
import type { ReactElement } from 'react';
import { View } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';

import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { groupChipLabels } from '@/market/chipLabel';
import { mapMarketDetailPayload } from '@/market/mappers';
import { sideLabels } from '@/market/sides';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';
import { MatchSideButton } from '@/ui/cards/MatchSideButton';

import { aMarketDetail, anOutcome } from '../../sandbox/samples/markets';
import { aClosedPosition, anOrder } from '../../sandbox/samples/trading';
import { teamChances } from './event/cricket/teamChances';
import { TradeRow } from './market-detail/footer/TradeRow';
import { OrderAvatar } from './market-detail/orders/OrderAvatar';
import { SettledOrderRow } from './market-detail/orders/SettledOrderRow';
import { describeOrder, listYourOrders } from './market-detail/orders/yourOrders';
import { closedMarketHolding } from './portfolio/closedHoldings';
import { ClosedPortfolioRow } from './portfolio/ClosedPortfolioRow';
import { spokenFutureAnswers } from './sports/matches/footballFuture';

// Jest lifts this call above the imports, so the components already load with the mock. Fonts
// count as loaded, without an error, from the first render on. Only useFonts exists here: anything
// else imported from expo-font would be undefined.
jest.mock('expo-font', () => ({ useFonts: () => [true, null] }));
// The expected texts below are the English ones. The arrow returns what initI18n returns, so that
// Jest waits for it if it is a promise.
beforeAll(() => initI18n('en'));

/**
 * YES comes first throughout, in the order of SIDES, since the helpers pick from a pair by its
 * index.
 */
type Pair = [yes: string, no: string];

/**
 * One market with what is expected of it. Title, labels, ownLabels and teams go in; names, shorts,
 * badges, chips, chances and answers are what must come out. The parts group, chances and answers
 * are checked only where a case has them, while names, shorts and badges are checked in every
 * case.
 */
interface Case {
  /**
   * Left out where the labels alone should decide. The market is then drawn with QUESTION as its
   * title.
   */
  title?: string;
  /** As the servers send them. */
  labels?: [yes: string | null, no: string | null];
  /** On the user's own orders, where these are written in another way. */
  ownLabels?: Pair;
  /** Of the event, each with its short name. */
  teams?: [string, string, string, string];
  /** In full, as screen readers and the market's description say them. */
  names: Pair;
  /** On buttons and in the user's own rows, where that is less. */
  shorts?: Pair;
  /**
   * The letters in the avatar of an order. Mostly these are the first three of the name, as MUM
   * for Mumbai Indians. Where both sides would begin alike, as BTC Up and BTC Down do, YES and NO
   * stand instead. 'Shiv Sena (UBT)' therefore gets YES beside 'Shiv Sena (Shinde)', but SHI
   * beside 'Others'.
   */
  badges: Pair;
  /** Beside which other markets of its group it stands, and what their chips say. */
  group?: { others: [title: string, yes?: string][]; chips: string[] };
  /** What the board of the match shows under each of the teams, where YES is at 65 %. */
  chances?: [home: number | null, away: number | null];
  /** What screen readers hear of it among the markets of a competition, with a button for each team. */
  answers?: Pair;
}

/**
 * Names neither side, so that a case without a title tests its labels alone.
 */
const QUESTION = 'What will happen?';
/**
 * What must be left when neither the title nor the labels name two sides. Many cases below spread
 * it to show that a title which looks like a contest, such as 'Arsenal vs Chelsea Red Card', is
 * still a question of yes or no.
 */
const PLAIN = { names: ['Yes', 'No'], badges: ['YES', 'NO'] } satisfies Case;
/**
 * The order is home name, home short name, away name, away short name; show and chancesUnder both
 * take it apart by position. The cast keeps it a tuple of four, where the bare literal would be a
 * string array.
 */
const MI_CSK = ['Mumbai Indians', 'MI', 'Chennai Super Kings', 'CSK'] as Case['teams'];
const CLUBS = ['Arsenal', 'ARS', 'Chelsea', 'CHE'] as Case['teams'];
/**
 * Spread into cases that reach the same two names by different ways: from labels, from a title, or
 * from both. One field can then be overridden while the expected result stays the same.
 */
const INDIA_AUSTRALIA = {
  names: ['India', 'Australia'],
  shorts: ['India', 'AUS'],
  badges: ['IND', 'AUS'],
} as Case;
const IN_HINDI = { names: ['भारत', 'ऑस्ट्रेलिया'], badges: ['भार', 'ऑस्'] } satisfies Case;

/**
 * The keys become the names of the tests. Several cases guard against a short form that misleads:
 * New Orleans stays in full because its initials would read NO, and South Africa and Saudi Arabia
 * because both would be SA. A YES side called 'No Rain' gets the badge YES, not NO. Where the
 * title and the labels disagree, as in 'Australia vs India' with India as YES, the labels win. In
 * a case that spreads a shared constant, the spread comes first, so that the fields after it take
 * precedence.
 */
const CASES: Record<string, Case> = {
  'plain names': { ...INDIA_AUSTRALIA, labels: ['India', 'Australia'] },
  'teams of an event': {
    labels: ['Mumbai Indians', 'Chennai Super Kings'],
    teams: MI_CSK,
    names: ['Mumbai Indians', 'Chennai Super Kings'],
    shorts: ['MI', 'CSK'],
    badges: ['MUM', 'CHE'],
  },
  'remarks that both sides carry': {
    labels: ['Mumbai Indians (W)', 'Delhi Capitals (W)'],
    names: ['Mumbai Indians', 'Delhi Capitals'],
    shorts: ['MI', 'DC'],
    badges: ['MUM', 'DEL'],
  },
  'initials that would say no': {
    labels: ['New Orleans', 'Miami'],
    names: ['New Orleans', 'Miami'],
    badges: ['NEW', 'MIA'],
  },
  'an event that shortens them to no': {
    labels: ['New Orleans', 'Miami'],
    teams: ['New Orleans', 'NO', 'Miami', 'MIA'],
    names: ['New Orleans', 'Miami'],
    badges: ['NEW', 'MIA'],
  },
  'initials of one kind': {
    labels: ['South Africa', 'Saudi Arabia'],
    names: ['South Africa', 'Saudi Arabia'],
    badges: ['SOU', 'SAU'],
  },
  'a denial': {
    labels: ['England', 'Not England'],
    names: ['England', 'Not England'],
    shorts: ['ENG', 'Not ENG'],
    badges: ['ENG', 'NOT'],
  },
  lines: {
    labels: ['Over 2.5 goals', 'Under 2.5 goals'],
    names: ['Over 2.5 goals', 'Under 2.5 goals'],
    badges: ['OVE', 'UND'],
  },
  shares: {
    labels: ['Less than 10%', '10% or more'],
    names: ['Less than 10%', '10% or more'],
    badges: ['LES', 'NO'],
  },
  dates: {
    labels: ['Rain before 15 March', 'No rain before 15 March'],
    names: ['Rain before 15 March', 'No rain before 15 March'],
    badges: ['RAI', 'NO'],
  },
  'a phrase that begins with no': {
    labels: ['No Rain', 'Rain'],
    names: ['No Rain', 'Rain'],
    badges: ['YES', 'RAI'],
  },
  signs: { labels: ['≥ 80,000', '< 80,000'], names: ['≥ 80,000', '< 80,000'], badges: ['YES', 'NO'] },
  'a rise and a fall': { labels: ['+1.5%', '-1.5%'], names: ['+1.5%', '-1.5%'], badges: ['YES', 'NO'] },
  'long phrases that differ in a word': {
    labels: ['Closes higher than 118,250.50', 'Closes lower than 118,250.50'],
    names: ['Closes higher than 118,250.50', 'Closes lower than 118,250.50'],
    shorts: ['higher · 118,250.50', 'lower · 118,250.50'],
    badges: ['YES', 'NO'],
  },
  factions: {
    labels: ['Shiv Sena (UBT)', 'Shiv Sena (Shinde)'],
    names: ['Shiv Sena (UBT)', 'Shiv Sena (Shinde)'],
    shorts: ['SS (UBT)', 'SS (Shinde)'],
    badges: ['YES', 'NO'],
  },
  'factions that orders write in another way': {
    labels: ['Shiv Sena (UBT)', 'Shiv Sena (Shinde)'],
    ownLabels: ['SHIV SENA (UBT)', 'Shiv Sena - Shinde'],
    names: ['Shiv Sena (UBT)', 'Shiv Sena (Shinde)'],
    shorts: ['SS (UBT)', 'SS (Shinde)'],
    badges: ['YES', 'NO'],
  },
  'a word that is no name': {
    labels: ['Higher', 'Lower'],
    names: ['Higher', 'Lower'],
    badges: ['HIG', 'LOW'],
  },
  'phrases in capitals that share a word': {
    labels: ['BTC Up', 'BTC Down'],
    names: ['BTC Up', 'BTC Down'],
    badges: ['YES', 'NO'],
  },
  'a phrase in capitals beside another': {
    labels: ['Rate Cut', 'No Change'],
    names: ['Rate Cut', 'No Change'],
    badges: ['RAT', 'NO'],
  },
  'a yes that holds a number': {
    labels: ['Yes (above 50)', 'No (50 or below)'],
    names: ['Yes (above 50)', 'No (50 or below)'],
    badges: ['YES', 'NO'],
  },
  'numbers for which there is no room': {
    labels: ['Higher than 4,050.25 at 5:30 PM', 'Lower than or equal to 4,050.25 at 5:30 PM'],
    names: ['Higher than 4,050.25 at 5:30 PM', 'Lower than or equal to 4,050.25 at 5:30 PM'],
    shorts: ['Higher than', 'Lower than or equal to'],
    badges: ['HIG', 'LOW'],
  },
  'factions behind a dash': {
    labels: ['NCP - Ajit Pawar', 'NCP - Sharad Pawar'],
    names: ['NCP - Ajit Pawar', 'NCP - Sharad Pawar'],
    badges: ['YES', 'NO'],
  },
  'a no that is not all': {
    labels: ['Yes, in 2026', 'No, later'],
    names: ['Yes, in 2026', 'No, later'],
    badges: ['YES', 'NO'],
  },
  'letters that are a name': { labels: ['AIADMK', 'DMK'], names: ['AIADMK', 'DMK'], badges: ['AIA', 'DMK'] },
  'players by their initials': {
    labels: ['J. Sinner (ITA)', 'C. Alcaraz (ESP)'],
    names: ['J. Sinner (ITA)', 'C. Alcaraz (ESP)'],
    shorts: ['J. Sinner', 'C. Alcaraz'],
    badges: ['J S', 'C A'],
  },
  pairs: {
    labels: ['Rao / Das', 'Iyer / Negi'],
    names: ['Rao / Das', 'Iyer / Negi'],
    badges: ['RAO', 'IYE'],
  },
  'names in Hindi': { labels: ['भाजपा', 'कांग्रेस'], names: ['भाजपा', 'कांग्रेस'], badges: ['भाज', 'कां'] },
  'phrases in Gujarati': {
    labels: ['150 થી વધુ રન', '150 કે ઓછા રન'],
    names: ['150 થી વધુ રન', '150 કે ઓછા રન'],
    badges: ['YES', 'NO'],
  },
  'a side without a name': { labels: ['Rain', null], names: ['Rain', 'No'], badges: ['RAI', 'NO'] },

  'a title of two names': { ...INDIA_AUSTRALIA, title: 'India vs Australia' },
  'a title that YES contradicts': {
    ...INDIA_AUSTRALIA,
    title: 'Australia vs India',
    labels: ['India', 'Australia'],
  },
  'who will win, in Hindi': { ...IN_HINDI, title: 'भारत vs ऑस्ट्रेलिया में कौन जीतेगा?' },
  'who will win, in Gujarati': {
    title: 'ભારત vs ઓસ્ટ્રેલિયામાં કોણ જીતશે?',
    names: ['ભારત', 'ઓસ્ટ્રેલિયા'],
    badges: ['ભાર', 'ઓસ્'],
  },
  'which team will win, in Hindi': { ...IN_HINDI, title: 'भारत vs ऑस्ट्रेलिया, कौन सी टीम जीतेगी?' },
  'who will win, before the names': { ...INDIA_AUSTRALIA, title: 'Who will win, India vs Australia today?' },
  'a candidate whose name ends like a verb': {
    title: 'आशा रावत vs देव नेगी',
    names: ['आशा रावत', 'देव नेगी'],
    badges: ['आशा', 'देव'],
  },
  'names that their event writes shorter': {
    title: 'Arsenal Women vs Chelsea FC',
    teams: CLUBS,
    names: ['Arsenal Women', 'Chelsea FC'],
    shorts: ['AW', 'CF'],
    badges: ['ARS', 'CHE'],
  },
  'what both sides add': {
    title: 'Arsenal Legends vs Chelsea Legends',
    teams: CLUBS,
    names: ['Arsenal Legends', 'Chelsea Legends'],
    shorts: ['AL', 'CL'],
    badges: ['ARS', 'CHE'],
  },
  'a red card': { ...PLAIN, title: 'Arsenal vs Chelsea Red Card' },
  'words behind a team that nobody foresaw': {
    ...PLAIN,
    title: 'Arsenal vs Chelsea Pitch Invader',
    teams: CLUBS,
  },
  'a player against a team': { ...PLAIN, title: 'Palmer Scores vs Arsenal', teams: CLUBS },
  'a result': { ...PLAIN, title: 'Arsenal vs Chelsea 2-1', teams: CLUBS },
  'an event that gives no short names': {
    ...PLAIN,
    title: 'Arsenal vs Chelsea Postponed',
    teams: ['Arsenal', '', 'Chelsea', ''],
  },
  'a name that holds a subject': {
    title: 'PixelPujari vs Goal-Getters',
    names: ['PixelPujari', 'Goal Getters'],
    shorts: ['PIX', 'GG'],
    badges: ['PIX', 'GOA'],
  },
  'a super over': { ...PLAIN, title: 'MI vs CSK Super Over', teams: MI_CSK },
  'a count': { ...PLAIN, title: 'Sinner vs Alcaraz 5 Sets' },
  'a draw, in Hindi': { ...PLAIN, title: 'भारत vs ऑस्ट्रेलिया मैच ड्रॉ होगा' },
  'a draw, in Gujarati': { ...PLAIN, title: 'ભારત vs ઓસ્ટ્રેલિયા મેચ ડ્રો થશે' },

  ranges: {
    ...PLAIN,
    title: 'Will the Unity Front win 80-100 seats?',
    group: { others: [['Will the Unity Front win 100-120 seats?']], chips: ['80-100', '100-120'] },
  },
  'degrees below zero': {
    ...PLAIN,
    title: 'Will the low be -2°C?',
    group: { others: [['Will the low be 0°C?'], ['Will the low be 2°C?']], chips: ['-2', '0', '2'] },
  },
  thousands: {
    ...PLAIN,
    title: 'Will it pass 500K views by 6:30 pm?',
    group: { others: [['Will it pass 1M views by 6:30 pm?']], chips: ['500K', '1M'] },
  },
  'crores, in Hindi': {
    ...PLAIN,
    title: 'क्या फ़िल्म 100 करोड़ कमाएगी?',
    group: { others: [['क्या फ़िल्म 150 करोड़ कमाएगी?']], chips: ['100 करोड़', '150 करोड़'] },
  },
  'parties that stand for one seat': {
    title: 'Who will win the seat?',
    labels: ['INC', 'Not INC'],
    names: ['INC', 'Not INC'],
    badges: ['INC', 'NOT'],
    group: {
      others: [
        ['Who will win the seat?', 'BJP'],
        ['Who will win the seat?', 'AAP'],
      ],
      chips: ['INC', 'BJP', 'AAP'],
    },
  },
  'factions that stand for one seat': {
    title: 'Who will win the seat?',
    labels: ['Shiv Sena (UBT)', 'Others'],
    names: ['Shiv Sena (UBT)', 'Others'],
    shorts: ['SS (UBT)', 'Others'],
    badges: ['SHI', 'OTH'],
    group: {
      others: [['Who will win the seat?', 'Shiv Sena (Shinde)']],
      chips: ['Shiv Sena (UBT)', 'Shiv Sena (Shinde)'],
    },
  },

  'a match to win': {
    ...PLAIN,
    title: 'Will Chennai Super Kings win (incl. super over)?',
    teams: MI_CSK,
    chances: [35, 65],
  },
  'more than a win': {
    ...PLAIN,
    title: 'Will Mumbai Indians win with 3 wickets left?',
    teams: MI_CSK,
    chances: [null, null],
  },
  'a team whose name holds the other one': {
    ...PLAIN,
    title: 'Will MI Emirates win the match?',
    teams: ['Mumbai Indians', 'MI', 'MI Emirates', 'MIE'],
    chances: [35, 65],
  },
  'two labels that say the same': {
    ...PLAIN,
    title: 'Will Saudi Arabia win the match?',
    labels: ['SA', 'SA'],
    teams: ['South Africa', 'SA', 'Saudi Arabia', 'SA'],
    chances: [35, 65],
  },

  'a cup': {
    ...PLAIN,
    title: 'Will Brazil win the Nations Cup?',
    answers: ['Brazil to win', 'Brazil not to win'],
  },
  'a relegation': {
    ...PLAIN,
    title: 'Will Brazil be relegated?',
    answers: ['Will Brazil be relegated? Yes', 'Will Brazil be relegated? No'],
  },
};

/**
 * Collects the strings under a node in the order in which they are drawn, however deeply the text
 * is nested.
 */
const textsOf = (node: ReactTestInstance | string): string[] =>
  typeof node === 'string' ? [node] : node.children.flatMap(textsOf);
/**
 * Puts the pieces of one element together, so a button made of a name and a price reads as
 * 'MI₹6.2', without a space between them.
 */
const joined = (node: ReactTestInstance) => textsOf(node).join('');
/**
 * Its order decides which label, order and expected entry belong together: index 0 is YES
 * everywhere in this file.
 */
const SIDES = ['yes', 'no'] as const;
const nothing = () => {};

/**
 * Every call renders a tree of its own, and the queries of its result look only into that tree.
 * The closed positions drawn later therefore do not add to the buttons and rows found in the first
 * one.
 */
const draw = (content: ReactElement) =>
  render(
    <StoreProviders>
      <VelunThemeProvider>{content}</VelunThemeProvider>
    </StoreProviders>,
  );

/**
 * Sends one market through the mapping and the components, and returns the texts found, in the
 * shape that the test compares. Without ownLabels the orders carry the market's own labels. The
 * cast only quiets the type: a null label, as in 'a side without a name', reaches the order as
 * null.
 */
function show({ title = QUESTION, labels = ['Yes', 'No'], ownLabels = labels as Pair, teams }: Case) {
  const [homeTeamName, homeTeamShortName, awayTeamName, awayTeamShortName] = teams ?? [];
  // Empty metadata stands for an event without teams. The same object later goes into the closed
  // positions, so the market and the holdings know the same teams.
  const eventMetadata = teams ? { homeTeamName, homeTeamShortName, awayTeamName, awayTeamShortName } : {};
  // The ids '1-yes' and '1-no' are used again for the orders below, which ties each order to its
  // outcome.
  const outcomes = SIDES.map((side, at) =>
    anOutcome({ id: `1-${side}`, outcomeKey: side, outcomeLabel: labels[at] }),
  );
  // The description is null on purpose: the 'Yes: … · No: …' text that the test expects can then
  // come only from the mapper.
  const market = mapMarketDetailPayload(aMarketDetail({ title, outcomes, eventMetadata, description: null }));
  const names = sideLabels(market, i18next.t);
  // What the orders are described with. The labels come from the market and not from the orders,
  // so an order that says 'SHIV SENA (UBT)' is still expected to read 'BUY SS (UBT)'. The outcomes
  // must be those whose ids the orders carry.
  const setting = {
    lots: null,
    outcomes,
    yesLabel: names.yes.label,
    noLabel: names.no.label,
    eventTeams: market.eventTeams,
    isSettled: false,
  };
  // One order for each side. The side doubles as the order id, which keeps the React keys of the
  // rows distinct.
  const orders = SIDES.map((side, at) =>
    anOrder({ orderId: side, outcomeId: `1-${side}`, outcomeKey: side, outcomeLabel: ownLabels[at] }),
  );
  // Both orders are listed together and then described one by one with the maps from that listing
  // and the same setting.
  const { maps } = listYourOrders(orders, setting);
  const lines = orders.map((order) => describeOrder(order, maps, setting));
  // The order of the children matters, since the results are compared as lists: first the two
  // buttons of the trade row, then the two match buttons. The avatars stand in a view of their
  // own, so that their letters can be read apart from the rows.
  const shown = draw(
    <>
      <TradeRow market={market} disabled={false} onTrade={nothing} onHowItWorks={nothing} />
      {SIDES.map((side) => (
        <MatchSideButton key={side} side={side} price={5} {...names[side]} />
      ))}
      {lines.map((line) => (
        <SettledOrderRow key={line.row.orderId} line={line} onShowMatches={nothing} />
      ))}
      <View testID="badges">
        {lines.map(({ side, letters }) => (
          <OrderAvatar key={side} side={side} letters={letters} />
        ))}
      </View>
    </>,
  );
  // Each query must find exactly what belongs to its list. Another element with the button role,
  // in the trade row or in an order's row, would lengthen the buttons and fail every case. The
  // label pattern ends in ₹5.0, the price given to the match buttons, and so passes over the trade
  // row with its 6.2 and 3.8.
  const said = {
    buttons: shown.getAllByRole('button').map(joined),
    bought: shown.getAllByText(/^BUY /).map(joined),
    heard: shown.getAllByLabelText(/ ₹5\.0$/).map(({ props }) => String(props['aria-label'])),
    badges: textsOf(shown.getByTestId('badges')),
    about: market.description,
  };
  // YES wins in both closed positions, so the holder of YES has won and the holder of NO has lost.
  // Only the winner's label is passed; a name for the losing side can come from nowhere but the
  // title.
  const won = { winnerSide: 'yes', winnerLabel: labels[0] ?? 'Yes', marketTitle: title, eventMetadata };
  const closed = SIDES.map((side) => {
    // getByText throws unless exactly one text begins with 'Winner ', so a row without that line
    // fails here, before anything is compared.
    const item = closedMarketHolding(aClosedPosition({ ...won, side }));
    return joined(draw(<ClosedPortfolioRow item={item} />).getByText(/^Winner /));
  });
  return { ...said, closed };
}

/**
 * Gives the chances in the order home, away. For 'Will Chennai Super Kings win (incl. super
 * over)?' with Mumbai at home, YES at 0.65 belongs to the away team, which makes [35, 65].
 */
function chancesUnder(
  [home, homeCode, away, awayCode]: NonNullable<Case['teams']>,
  { title = '', labels }: Case,
) {
  // Only the name and the code differ between the teams; the rest is blank filling for the type.
  const team = (name: string, code: string) => ({ name, code, score: '', overs: '', imageUrl: null });
  const [yesOutcomeLabel, noOutcomeLabel] = labels ?? ['Yes', 'No'];
  // The category is the same for all cases, so it cannot be what tells them apart. 'Will Mumbai
  // Indians win with 3 wickets left?' must give [null, null] because of its title, although it is
  // filed as a match winner.
  const market = { title, yesOutcomeLabel, noOutcomeLabel, categorySlug: 'match_winner' };
  const teams = { teamA: team(home, homeCode), teamB: team(away, awayCode) };
  const { teamA, teamB } = teamChances(teams, market, { yesChance: 0.65, canDraw: false });
  return [teamA, teamB];
}

// Each case is one test. The optional checks come first, so a failure there ends the test before
// anything is drawn.
test.each(Object.entries(CASES))('%s', (_case, market) => {
  const { title = '', teams, group, answers } = market;
  if (group) {
    // The market itself comes first and the others follow, and the chips are expected in that
    // order. A null label becomes undefined, just like one that was left out.
    const own = { title, yesOutcomeLabel: market.labels?.[0] ?? undefined };
    const others = group.others.map(([other, yesOutcomeLabel]) => ({ title: other, yesOutcomeLabel }));
    expect(groupChipLabels([own, ...others])).toEqual(group.chips);
  }
  if (teams && market.chances) expect(chancesUnder(teams, market)).toEqual(market.chances);
  // The team is fixed, so a case with answers needs a title about Brazil.
  if (answers) {
    const { yes, no } = spokenFutureAnswers(title, 'Brazil', i18next.t);
    expect([yes, no]).toEqual(answers);
  }

  // A case without shorts expects the full names on buttons and in rows as well.
  const { names, shorts = names, badges } = market;
  // The winner is expected as the server wrote it: 'Mumbai Indians (W)' keeps its remark here,
  // though names drops it. Without labels the name comes from the title, or is a plain Yes.
  const winner = `Winner ${market.labels?.[0] ?? names[0]}`;
  // For 'teams of an event' the buttons must read MI₹6.2, CSK₹3.8, 2.00×MI₹5.0 and 2.00×CSK₹5.0,
  // while heard holds the full names with ₹5.0. For a position on the winning side only the text
  // up to the dot is checked, and what follows it is left open.
  expect(show(market)).toEqual({
    buttons: [`${shorts[0]}₹6.2`, `${shorts[1]}₹3.8`, `2.00×${shorts[0]}₹5.0`, `2.00×${shorts[1]}₹5.0`],
    bought: shorts.map((name) => `BUY ${name}`),
    heard: names.map((name) => `${name} ₹5.0`),
    badges,
    // Whoever lost has no name there, unless the title gives one.
    closed: [expect.stringContaining(`${winner} · `), market.labels ? winner : `${winner} · ${shorts[1]}`],
    about: `Yes: ${names[0]} · No: ${names[1]}`,
  });
});
