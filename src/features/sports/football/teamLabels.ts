/** The few letters that stand for a team where there is no room for its name. */
import type { FootballMatch, FootballTeam } from '../matches/footballMatch';

/** Half of all clubs begin with one of these. */
const CLUB_PREFIXES = new Set(
  'fc cf ac afc as cd sc ud rc rcd ca sd sv fk ssc us real stade olympique borussia'.split(' '),
);

const asciiLetters = (word: string) => word.normalize('NFD').replace(/[^a-z]/gi, '');

export function teamAbbreviation({ name, shortName }: Pick<FootballTeam, 'name' | 'shortName'>) {
  const short = shortName?.trim() ?? '';
  if (/^[a-z]{3,4}$/i.test(short)) return short.toUpperCase();
  const words = name
    .split(/\s+/)
    .map(asciiLetters)
    .filter((word) => word.length >= 3);
  const word = words.find((one) => !CLUB_PREFIXES.has(one.toLowerCase())) ?? words[0];
  return word?.slice(0, 3).toUpperCase() ?? null;
}

/** Two teams of one abbreviation go by their names. */
export function matchTeamLabels({ home, away }: Pick<FootballMatch, 'home' | 'away'>) {
  const [homeShort, awayShort] = [teamAbbreviation(home), teamAbbreviation(away)];
  if (homeShort !== null && homeShort === awayShort) return { home: home.name, away: away.name };
  return { home: homeShort ?? home.name, away: awayShort ?? away.name };
}
