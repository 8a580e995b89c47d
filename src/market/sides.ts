/** What the two sides of a market are called, on every button that buys them and wherever else they are named. */
import type { TFunction } from 'i18next';

import { outcomeLabelOrGeneric, parseVersusTitle, shortenBeside } from './outcomes';
import type { DisplayMarket, TradeSide } from './types';

export interface SideLabel {
  /** In full, as screen readers say it. */
  label: string;
  /** For where there is little room. */
  short: string;
}

export type SideLabels = Record<TradeSide, SideLabel>;

type Named = Pick<DisplayMarket, 'title'> &
  Partial<Record<'yesOutcomeLabel' | 'noOutcomeLabel', string | null>>;

const ASKS = /^(?:will|can|could|should|do|does|did|is|are|was|has|have|who|what|which|how|when)\s/i;
const JOINS = 'and|of|the|de|del|della|di|da|do|dos|du|la|le|el|al|bin|van|von|der|den|ten|ter';
/** A word that stands in no name: a small one, or what follows a comma. */
const SENTENCE = new RegExp(`[,:;]|\\s[-–—]\\s|(?:^|\\s)(?!(?:${JOINS})\\s)\\p{Ll}`, 'u');
/** What can be asked about two parties, in a title that writes every word large. */
const SUBJECT = /\b(?:total|draw|tie|toss|winner|runs|wickets|goals|over \d+)\b/i;
/** Hindi and Gujarati have no small letters by which to tell a sentence. */
const QUESTION_WITHOUT_CASE = /\p{Lo}.*\?/u;

/** "Will India" and "Australia end in a draw" are parts of a question that happens to hold a "vs". */
const isName = (party: string) => ![ASKS, SENTENCE, SUBJECT].some((sign) => sign.test(`${party} `));

function partiesOf(title: string) {
  const parties = QUESTION_WITHOUT_CASE.test(title) ? null : parseVersusTitle(title);
  return parties && isName(parties.partyA) && isName(parties.partyB) ? parties : null;
}

const NAMELESS = { yes: null, no: null };

/** By the outcomes, else by a title that names two parties and no more, of whom the first is YES. Null is plain yes or no. */
export function sideNames({
  title,
  yesOutcomeLabel,
  noOutcomeLabel,
}: Named): Record<TradeSide, string | null> {
  const yes = outcomeLabelOrGeneric(yesOutcomeLabel, '');
  const no = outcomeLabelOrGeneric(noOutcomeLabel, '');
  const parties = partiesOf(title);
  // One label that doesn't stand in its place of the title may be the other party by another name.
  const fits = parties && (!yes || yes === parties.partyA) && (!no || no === parties.partyB);
  if (fits) return { yes: parties.partyA, no: parties.partyB };
  return yes === no ? NAMELESS : { yes: yes || null, no: no || null };
}

export function sideLabels(market: Named & Pick<DisplayMarket, 'eventTeams'>, t: TFunction): SideLabels {
  const names = sideNames(market);
  const yes = names.yes ?? t('common.yes');
  const no = names.no ?? t('common.no');
  return {
    yes: { label: yes, short: shortenBeside(yes, no, market.eventTeams) },
    no: { label: no, short: shortenBeside(no, yes, market.eventTeams) },
  };
}

const SURELY_SHOWN_LETTERS = 8;

/** For buttons that cut a name at its end, where "Manchester United" and "Manchester City" would read the same. */
export function sideLabelsToCut(...market: Parameters<typeof sideLabels>): Record<TradeSide, string> {
  const { yes, no } = sideLabels(...market);
  const [startOfYes, startOfNo] = [yes, no].map(({ label }) => label.slice(0, SURELY_SHOWN_LETTERS));
  return startOfYes === startOfNo ? { yes: yes.short, no: no.short } : { yes: yes.label, no: no.label };
}
