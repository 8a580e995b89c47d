/** Finds what was decided at the toss, wherever it stands, and tells it in one form. */
import { isRecord, pick, readRecord, type UnknownRecord } from '@/core/read';

import type { FantasyHomeMatch } from '../data/matches';

type TossedMatch = Partial<
  Pick<
    FantasyHomeMatch,
    'tossNote' | 'liveScore' | 'homeShortName' | 'homeTeamName' | 'awayShortName' | 'awayTeamName'
  >
>;

/**
 * Decides whether a text tells of a toss at all; a bare mention of the word is enough. FORMS is
 * stricter and must match the whole text.
 */
const IS_TOSS = /(?:elected|chose|opted|decided)\s+to\s+(?:bat|bowl|field)|won\s+(?:the\s+)?toss|\btoss\b/i;
/**
 * The full form has to come first. The second would take "India won the toss and" as the name in
 * "India won the toss and elected to bowl".
 */
const FORMS = [
  /^(.+?)\s+won\s+(?:the\s+)?toss\s+(?:(?:and|&)\s+)?(?:elected|chose|opted|decided)\s+to\s+(bat|bowl|field)$/is,
  /^(.+?)\s+(?:elected|chose|opted|decided)\s+to\s+(bat|bowl|field)$/is,
  /^(.+?)\s+won\s+(?:the\s+)?toss$/is,
];

const isTossText = (value: unknown): value is string =>
  typeof value === 'string' && IS_TOSS.test(value.trim());

/**
 * A decision other than bat is told as bowl, so "field" becomes "bowl".
 */
const wonToss = (name: string, decision?: string | null) =>
  decision
    ? `${name} won toss and elected to ${decision.toLowerCase() === 'bat' ? 'bat' : 'bowl'}`
    : `${name} won toss`;

export function formatTossDecisionText(text: string): string {
  const trimmed = text.trim();
  for (const form of FORMS) {
    const found = form.exec(trimmed);
    if (found) return wonToss(found[1]!.trim(), found[2]);
  }
  // A text that fits no form is kept, just trimmed, so a toss told in other words still shows.
  return trimmed;
}

/** The provider's document holds it, or is it. */
function matchInfoOf(match: TossedMatch): UnknownRecord {
  const document = readRecord(match.liveScore?.response);
  const info = pick(document, 'match_info', 'matchInfo');
  if (isRecord(info)) return info;
  // Without a match_info record the document itself counts, provided it has a title or a status;
  // if not, the empty record lets the later lookups find nothing.
  return 'title' in document || 'status' in document ? document : {};
}

/** Who has won it, by the team's number or by a name. */
function winnerOf({ winner }: UnknownRecord, info: UnknownRecord, match: TossedMatch): string | null {
  // Number would turn null and blank strings into 0, so both are made NaN, as is a missing winner.
  const number =
    typeof winner === 'string' && winner.trim() === '' ? Number.NaN : Number(winner ?? Number.NaN);
  if (Number.isFinite(number) && number > 0) {
    const sides = [
      { team: readRecord(info.teama), names: [match.homeShortName, match.homeTeamName] },
      { team: readRecord(info.teamb), names: [match.awayShortName, match.awayTeamName] },
    ];
    const side = sides.find(({ team }) => Number(pick(team, 'team_id', 'id') ?? Number.NaN) === number);
    // The provider's names come before the match's own, the short one first in either pair. A
    // number that fits neither team leaves the list empty and gives null, so a bare number is not
    // shown as a name.
    const names = side ? [side.team.short_name, side.team.name, ...side.names] : [];
    return (names.find((name) => typeof name === 'string' && name !== '') as string | undefined) ?? null;
  }
  return typeof winner === 'string' && winner.trim() !== '' ? winner.trim() : null;
}

function decisionOf({ decision }: UnknownRecord): 'bat' | 'bowl' | null {
  // Takes words or codes: 1 is bat and 2 is bowl, as a number or a numeric string. Anything else
  // is null, and the toss is told without a decision.
  if (decision === 'bat' || Number(decision ?? Number.NaN) === 1) return 'bat';
  return decision === 'bowl' || decision === 'field' || Number(decision ?? Number.NaN) === 2 ? 'bowl' : null;
}

export function resolveMatchTossNote(
  match: TossedMatch,
  board: { statusLine: string } | null,
): string | null {
  const info = matchInfoOf(match);
  const toss = readRecord(info.toss);
  // In order of preference: the first text that speaks of a toss wins. info.toss can be a string
  // itself or a record, and isTossText passes over the record.
  const texts = [match.tossNote, info.toss_note, info.status_note, info.toss_str, info.toss];
  const told = [...texts, toss.text, toss.str, toss.decision_str].find(isTossText);
  if (told) return formatTossDecisionText(told);
  // Reached when no text tells of the toss; the sentence is then built from the winner and the
  // decision. The board's status line is the last resort.
  const winner = winnerOf(toss, info, match);
  if (winner) return wonToss(winner, decisionOf(toss));
  return board && isTossText(board.statusLine) ? formatTossDecisionText(board.statusLine) : null;
}
