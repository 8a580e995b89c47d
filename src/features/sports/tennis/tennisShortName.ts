/*
 * Shortens a player's name for narrow places, keeping particles with the surname.
 */
import { letters } from '@/ui/badges/initials';

const PARTICLES = new Set('de del della di da dos do van von der den la le el al bin ter ten'.split(' '));

/** "J. del Potro"; "RAO / DAS" for a pair. */
export function tennisShortName(name: string): string {
  const pair = name.split(/\s+\/\s+/);
  if (pair.length > 1) {
    return pair.map((player) => letters(player.replace(/[^\p{L}\p{M}]/gu, ''), 3).toUpperCase()).join(' / ');
  }
  const words = name.trim().split(/\s+/);
  const [first = ''] = words;
  if (words.length < 2) return first;
  // Skips the first word, so "Van Halen" gives "V. Halen".
  const particle = words.findIndex((word, at) => at > 0 && PARTICLES.has(word.toLowerCase()));
  // Without a particle, -1 takes just the last word.
  const surname = words.slice(particle > 0 ? particle : -1).join(' ');
  return `${letters(first, 1).toUpperCase()}. ${surname}`;
}
