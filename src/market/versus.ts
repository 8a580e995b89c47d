/** What the title of a market on two parties names and asks. */
import { cleanOutcomeLabel, inWords, parseVersusTitle } from './outcomes';
import { type Pair, SMALL_WORD } from './shortNames';
import type { EventTeam } from './types';

/** "Will India" and "Australia end in a draw" are parts of a question that happens to hold a "vs". */
const ASKS = /^(?:will|can|could|should|do|does|did|is|are|was|has|have|who|what|which|how|when|क्या|શું)\s/i;
const BREAKS_OFF = /[,:;|<>≤≥]|\s[-–—]\s/;
/** "5 Sets", "2nd Half" and "2.5", but not "Schalke 04". */
const COUNTS = /(?:^|\s)\d+(?:(?:st|nd|rd|th)?\s|\.\d)/i;
/** What can be asked about two parties, in a title that writes every word large. */
const SUBJECTS = new Set(
  [
    'total draw tie toss winner run runs wicket wickets goal goals over overs set sets card cards corners sixes fours',
    'score scorer penalty penalties shootout time half sheet points result match final series test odi t20 today tonight',
    'btts more most above below under before after by crosses hits reaches rate',
    'टॉस ड्रॉ टाई रन विकेट ओवर गोल कार्ड छक्के मैच फाइनल सीरीज टेस्ट आज ज़्यादा ज्यादा',
    'ટૉસ ટોસ ડ્રૉ ડ્રો ટાઈ રન વિકેટ ઓવર ગોલ કાર્ડ છગ્ગા મૅચ મેચ ફાઇનલ સિરીઝ ટેસ્ટ આજે વધુ વધારે',
  ].flatMap((words) => words.split(' ')),
);

/** Hindi and Gujarati end a sentence with its verb, and have no small letters by which to tell it from a name. */
const CLOSING_VERB = /\s(?:(?:हो|\S{2,}े|\S+ए)(?:गा|गी|ंगे)|है|हैं|\S+શે|છે)$/u;
const WHO_WINS =
  '(?:(?:who|which team) (?:will win|wins)|कौन(?:[ -]?सी टीम)? जीते(?:गा|गी|ंगे)|(?:કોણ|કઈ ટીમ) જીતશે)';
const TODAY = '(?:\\s(?:today|tonight))?';
/** With what leads up to it: "in today's match". */
const WHO_WINS_LAST = new RegExp(
  `(?:માં)?(?:\\s(?:आज|के|बीच|मैच|फाइनल|में|से|આજે|વચ્ચે|મૅચ|મેચ|ફાઇનલ)(?:માં)?)*[\\s:,|–-]+${WHO_WINS}${TODAY}$`,
  'iu',
);
const WHO_WINS_FIRST = new RegExp(`^${WHO_WINS}${TODAY}[\\s:,|?–-]+(.+?)${TODAY}$`, 'iu');

/** What a question for the winner of two parties says of them: "India vs Australia". Null for any other title. */
function askedWinner(title: string): string | null {
  const question = title.replace(/[\s?]+$/, '');
  const last = question.replace(WHO_WINS_LAST, '');
  return last === question ? (WHO_WINS_FIRST.exec(question)?.[1] ?? null) : last;
}

const isName = (party: string) =>
  ![ASKS, BREAKS_OFF, COUNTS, SMALL_WORD, CLOSING_VERB].some((sign) => sign.test(party)) &&
  // "T-Series" is one word.
  !party
    .toLowerCase()
    .split(/[^\p{L}\p{N}\p{M}-]+/u)
    .some((word) => SUBJECTS.has(word));

/** What belongs to a team's name, though its event may leave it out. */
const PART_OF_NAME = /^(?: (?:fc|cf|sc|ac|women|a|u ?\d+))*(?: \d\d)? $/;

/** What stands behind the name of a team as its event writes it: "Chelsea Red Card". Empty for whoever is no team of it. */
function behindTeam(party: string, teams: readonly EventTeam[]): string {
  const words = inWords(party);
  const names = teams.flatMap(({ name, short }) => [inWords(name), inWords(short)]);
  const longest = Math.max(0, ...names.filter((name) => words.startsWith(name)).map(({ length }) => length));
  return longest > 0 ? words.slice(longest - 1) : '';
}

const JOINING_WORD = /^(?:\p{Ll}|&$|(?:And|AND|Of|OF)$)/u;
const lengthOf = (party: string) => party.split(/\s+/).filter((word) => !JOINING_WORD.test(word)).length;

/** Null for a title that asks for more than who wins. */
export function partiesOfTitle(written: string, teams: readonly EventTeam[] = []): Pair | null {
  if (!/\bvs\b/i.test(written)) return null;
  const title = written.normalize(); // keyboards write some Hindi letters as one sign, others as two
  const asked = askedWinner(title);
  const parties = parseVersusTitle(asked ?? title);
  if (!parties || !isName(parties.partyA) || !isName(parties.partyB)) return null;

  const { partyA, partyB } = parties;
  const [behindA, behindB] = [behindTeam(partyA, teams), behindTeam(partyB, teams)];
  const isSurelyName = (party: string, behind: string) => !/\s/.test(party) || PART_OF_NAME.test(behind);
  if (asked === null && !(isSurelyName(partyA, behindA) && isSurelyName(partyB, behindB))) {
    // "Rupee Falls vs Dollar?", "Bumrah To Play vs England"
    if (title.includes('?') || behindA !== behindB) return null;
    if (Math.abs(lengthOf(partyA) - lengthOf(partyB)) > 1) return null;
  }
  return [cleanOutcomeLabel(partyA, partyB), cleanOutcomeLabel(partyB, partyA)];
}

const SPEAKS_OF_WIN = /\b(?:win|wins|winner|beats?|defeats?)\b|जीत|हरा|જીત|હરાવ/i;
/** Also where a dash lacks a blank, or all signs before "Will". But "(W)" and "(ITA)" belong to a name. */
const BETWEEN_PARTS = /[:;|?,]|\s[-–—]|[-–—]\s|[([](?=[^)\]]*\s)|\s(?=(?:will|क्या|શું)\s)/i;
/** "Asia Trophy:" */
const BEFORE_MATCH = /^.*:(?=.*\sv(?:\/?s)?\.?\s)/i;

/** What a title asks: the last part of it that speaks of a win and `names` somebody, else all but the cup before the match. */
export const questionOf = (title: string, names: (part: string) => boolean): string =>
  title.split(BETWEEN_PARTS).findLast((part) => SPEAKS_OF_WIN.test(part) && names(part)) ??
  title.replace(BEFORE_MATCH, '');
