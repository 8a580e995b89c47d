/** What the score provider's status line says: who has won, who bats, or how the toss went. */

interface Side {
  code: string;
  name: string;
}

export interface StatusDetails<Team extends Side = Side> {
  type: 'winner' | 'toss' | 'batting' | 'other';
  /**
   * One of the very objects passed in, or null when no side is recognised.
   */
  team: Team | null;
  /** Of a toss, where it is told. */
  action: 'bat' | 'bowl' | null;
  text: string;
}

const DECIDED = /\s+(?:elected|chose|opted)\s+to\s+(bat|bowl|field)/i;
/**
 * After "won" the text must end or go on with "by", so "India won the toss" is no result and is
 * left to the TOSS patterns.
 */
const RESULT = /^(.*?)\s+won(?:\s+by\s+(.+))?$/is;
/**
 * The order matters, for what stands before the match is taken as the name: were DECIDED tried
 * first, "India won the toss and elected to bowl" would give "India won the toss and".
 */
const TOSS = [
  /\s+won\s+(?:the\s+)?toss\s+(?:(?:and|&)\s+)?(?:elected|chose|opted)\s+to\s+(bat|bowl|field)/i,
  DECIDED,
  /\s+won\s+(?:the\s+)?toss/i,
];
const BATTING = /^(.*)\s+batting$/is;

/** The side whose code or name the text holds. The longest of them counts: "West Indies" holds "IND", too. */
function sideIn<Team extends Side>(text: string, teams: readonly Team[]): Team | null {
  const said = text.trim().toUpperCase();
  // Starting at length 0 keeps out an empty code or name, which any text would include. On equal
  // length the first found stays: codes before names, teamA before teamB.
  let best = { length: 0, team: null as Team | null };
  for (const naming of ['code', 'name'] as const) {
    for (const team of teams) {
      const { length } = team[naming];
      if (length > best.length && said.includes(team[naming].toUpperCase())) best = { length, team };
    }
  }
  return best.team;
}

export function parseStatusDetails<Team extends Side>(
  status: string,
  { teamA, teamB }: { teamA: Team; teamB: Team },
): StatusDetails<Team> | null {
  const text = status.trim();
  if (!text) return null;
  const find = (name: string) => sideIn(name, [teamA, teamB]);

  const result = RESULT.exec(text);
  if (result) {
    const [, name = '', margin] = result;
    const team = find(name);
    // For "India won by 7 wickets" the margin is "7 wickets", giving "IND won by 7 wickets". If no
    // side is found, the provider's own text is kept.
    const told = team && `${team.code} won${margin ? ` by ${margin}` : ''}`;
    return { type: 'winner', team, action: null, text: told ?? text };
  }
  for (const phrase of TOSS) {
    const toss = phrase.exec(text);
    if (!toss) continue;
    const name = text.slice(0, toss.index).trim();
    const team = find(name);
    const decision = toss[1]?.toLowerCase();
    // To field is to bowl, so both words end up as 'bowl'.
    const action = decision ? (decision === 'bat' ? 'bat' : 'bowl') : null;
    const then = action ? ` won toss and elected to ${action}` : ' won toss';
    return { type: 'toss', team, action, text: (team?.code ?? name) + then };
  }
  const batting = BATTING.exec(text);
  if (batting) {
    const name = batting[1]!.trim();
    const team = find(name);
    return { type: 'batting', team, action: null, text: `${team?.code ?? name} batting` };
  }
  return { type: 'other', team: null, action: null, text };
}
