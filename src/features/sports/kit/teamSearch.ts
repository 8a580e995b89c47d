/** How a list of matches is narrowed to a team, a player or a word. */
import type { FeedTeam } from '@/api/sports';
import { letters } from '@/ui/badges/initials';

export const MAX_TEAM_SUGGESTIONS = 6;
export const FEED_SEARCH_DEBOUNCE_MS = 300;

/** The teams that match every word, those that begin with the text first. */
export function teamSuggestions(teams: readonly FeedTeam[], text: string): FeedTeam[] {
  const query = text.trim().toLowerCase();
  if (!query) return [];
  const words = query.split(/\s+/);
  const found = teams.flatMap((team) => {
    const names = [team.name.toLowerCase(), team.shortName?.toLowerCase() ?? ''];
    const matches = words.every((word) => names.some((name) => name.includes(word)));
    return matches ? [{ team, begins: names.some((name) => name.startsWith(query)) }] : [];
  });
  found.sort((one, other) => {
    if (one.begins !== other.begins) return one.begins ? -1 : 1;
    const busier = other.team.eventCount - one.team.eventCount;
    return busier === 0 ? one.team.name.localeCompare(other.team.name) : busier;
  });
  return found.slice(0, MAX_TEAM_SUGGESTIONS).map(({ team }) => team);
}

/** Names the search among the filters of a page. */
export function teamSearchKey(text: string, teamId: string | null): string | null {
  if (teamId !== null) return `search-team:${teamId}`;
  return text.trim() ? `search:${text.trim()}` : null;
}

/** Names are shared by several teams, so a chosen one goes by its id. */
export function footballSearchFilters(text: string, teamId: string | null) {
  if (teamId !== null) return { footballTeam: teamId };
  return text.trim() ? { footballSearch: text.trim() } : undefined;
}

export function tennisSearchFilters(text: string, playerId: string | null) {
  if (playerId !== null) return { tennisPlayer: playerId };
  return text.trim() ? { tennisSearch: text.trim() } : undefined;
}

/** "AR" for Arsenal, "RC" for Real Madrid CF. */
export function teamInitials(name: string): string {
  const words = name.trim().split(/\s+/);
  const [first = '', last = ''] = [words[0], words.at(-1)];
  return (words.length > 1 ? letters(first, 1) + letters(last, 1) : letters(first, 2)).toUpperCase();
}
