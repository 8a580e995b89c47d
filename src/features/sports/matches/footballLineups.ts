/*
 * Turns an untyped value into the line-ups of a match, from both sides down to the single player.
 * Unusable players are dropped one by one, a side without starters becomes null, and so does the
 * whole when neither side is left. A caller can therefore show one side while the other is still
 * unknown.
 */
import { readList, readNumberOrNull, readRecord } from '@/core/read';

import { readExactOneOf, readTrimmedText } from './matchFields';

export interface FootballLineupPlayer {
  name: string;
  order: number;
  shirtNumber: number | null;
  position: 'G' | 'D' | 'M' | 'F' | null;
  imageUrl: string | null;
  imageCredit: string | null;
}

export interface FootballLineupSide {
  /** "4-3-3" */
  formation: string | null;
  /**
   * Holds at least one player, since coerceSide gives null otherwise.
   */
  starters: FootballLineupPlayer[];
  substitutes: FootballLineupPlayer[];
}

export interface FootballMatchLineups {
  home: FootballLineupSide | null;
  away: FootballLineupSide | null;
}

/**
 * Takes absolute http or https addresses only. A relative path or a data URL becomes null, and the
 * player stays without a photo.
 */
function coercePhotoUrl(value: unknown): string | null {
  const url = readTrimmedText(value);
  return url && /^https?:\/\//i.test(url) ? url : null;
}

function coercePlayers(value: unknown): FootballLineupPlayer[] {
  const players = readList(value, (row): FootballLineupPlayer | null => {
    const name = readTrimmedText(row.name);
    const order = readNumberOrNull(row.order);
    // Order is compared with null because 0 is a valid place.
    if (!name || order === null) return null;
    return {
      name,
      order,
      shirtNumber: readNumberOrNull(row.shirtNumber),
      position: readExactOneOf(row.position, ['G', 'D', 'M', 'F'] as const),
      imageUrl: coercePhotoUrl(row.imageUrl),
      imageCredit: readTrimmedText(row.imageCredit),
    };
  });
  // Sorted by number, so 10 follows 9. Players with the same order keep the sequence they were
  // sent in.
  return players.sort((one, other) => one.order - other.order);
}

function coerceSide(value: unknown): FootballLineupSide | null {
  const side = readRecord(value);
  const starters = coercePlayers(side.starters);
  // Substitutes alone do not make a side.
  if (starters.length === 0) return null;
  return {
    formation: readTrimmedText(side.formation),
    starters,
    substitutes: coercePlayers(side.substitutes),
  };
}

export function coerceLineups(value: unknown): FootballMatchLineups | null {
  const lineups = readRecord(value);
  const home = coerceSide(lineups.home);
  const away = coerceSide(lineups.away);
  return home || away ? { home, away } : null;
}
