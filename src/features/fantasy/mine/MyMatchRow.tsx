import { memo } from 'react';

import type { FantasyMyMatch } from '../data/matches';
import { FantasyMyMatchCard } from '../kit/FantasyMyMatchCard';

interface Props {
  match: FantasyMyMatch;
  onOpen: (cricketMatchId: string) => void;
  /** In a row of cards. */
  width?: number;
}

/** One of the user's matches in a list; drawn again only when it has changed itself. */
export const MyMatchRow = memo(function MyMatchRow({ match, onOpen, width }: Props) {
  return <FantasyMyMatchCard match={match} onPress={() => onOpen(match.cricketMatchId)} width={width} />;
});
