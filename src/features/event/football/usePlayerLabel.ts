/*
 * Gives a function that joins a lineup player's shirt number, name and translated position into
 * one label.
 */
import { useTranslation } from 'react-i18next';

import type { FootballLineupPlayer } from '@/features/sports/matches/footballLineups';
import { withoutGaps } from '@/ui/cards/feedCard';

/** For readers: "10 Caio Marques Forward". */
export function usePlayerLabel() {
  const { t } = useTranslation();
  // The number is tested against null, so shirt number 0 still becomes "0".
  return ({ shirtNumber, name, position }: FootballLineupPlayer) =>
    withoutGaps([
      shirtNumber !== null && String(shirtNumber),
      name,
      position && t(`football.lineups.position.${position}`),
    ]).join(' ');
}
