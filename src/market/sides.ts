/** What the two sides of a market are called, on every button that buys them and wherever else they are named. */
import type { TFunction } from 'i18next';

import { badgeLetters, cleanOutcomeLabel, isOneLabel, isSameName, outcomeLabelOrGeneric } from './outcomes';
import { namesToCut, type Pair, shortNames } from './shortNames';
import type { DisplayMarket, TradeSide } from './types';
import { partiesOfTitle } from './versus';

export interface SideLabel {
  /** In full, as screen readers say it. */
  label: string;
  /** For where there is little room. */
  short: string;
  /** The other side's short name, where both stand on buttons. */
  beside?: string;
}

export type SideLabels = Record<TradeSide, SideLabel>;

type Named = Pick<DisplayMarket, 'title' | 'eventTeams'> &
  Partial<Record<'yesOutcomeLabel' | 'noOutcomeLabel', string | null>>;

/** By the outcomes, else by a title that names two parties and no more, of whom the first is YES. Null is plain yes or no. */
export function sideNames({
  title,
  yesOutcomeLabel,
  noOutcomeLabel,
  eventTeams,
}: Named): Record<TradeSide, string | null> {
  const own = {
    yes: outcomeLabelOrGeneric(cleanOutcomeLabel(yesOutcomeLabel, noOutcomeLabel ?? ''), ''),
    no: outcomeLabelOrGeneric(cleanOutcomeLabel(noOutcomeLabel, yesOutcomeLabel ?? ''), ''),
  };
  const { yes, no } = isOneLabel(own.yes, own.no) ? { yes: '', no: '' } : own;
  if (yes && no) return { yes, no };
  const [first = '', second = ''] = partiesOfTitle(title, eventTeams) ?? [];
  // One label that doesn't stand in its place of the title may be the other party by another name.
  const fits = (!yes || isSameName(yes, first)) && (!no || isSameName(no, second));
  return fits ? { yes: first || null, no: second || null } : { yes: yes || null, no: no || null };
}

function spokenNames(market: Named, t: TFunction): Pair {
  const { yes, no } = sideNames(market);
  return [yes ?? t('common.yes'), no ?? t('common.no')];
}

export function sideLabels(market: Named, t: TFunction): SideLabels {
  const [yes, no] = spokenNames(market, t);
  const [shortYes, shortNo] = shortNames([yes, no], market.eventTeams);
  return {
    yes: { label: yes, short: shortYes, beside: shortNo },
    no: { label: no, short: shortNo, beside: shortYes },
  };
}

/** For buttons that cut a name at its end. */
export function sideLabelsToCut(market: Named, t: TFunction): Record<TradeSide, string> {
  const [yes, no] = namesToCut(spokenNames(market, t), market.eventTeams);
  return { yes, no };
}

export interface OwnSideLabel extends SideLabel {
  /** For a round badge; null where it has to say yes or no. */
  letters: string | null;
}

/**
 * What an order or a holding of the user is called. Its own label stays, but where that is the market's name in another
 * writing, the market's stands.
 */
export function ownSideLabel(
  label: string | null | undefined,
  side: TradeSide | null,
  { yes, no, eventTeams }: Record<TradeSide, string> & Pick<DisplayMarket, 'eventTeams'>,
): OwnSideLabel {
  const written = outcomeLabelOrGeneric(cleanOutcomeLabel(label), '');
  const isNo = side ? side === 'no' : isSameName(written, no);
  const [own, other] = isNo ? [no, yes] : [yes, no];
  const name = !written || isSameName(written, own) ? own : cleanOutcomeLabel(label, other);
  return { label: name, short: shortNames([name, other], eventTeams)[0], letters: badgeLetters(name, other) };
}
