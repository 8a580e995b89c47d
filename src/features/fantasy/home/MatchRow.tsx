import { memo } from 'react';

import type { FantasyHomeMatch } from '../data/matches';
import { FantasyMatchCard } from '../kit/FantasyMatchCard';

interface Props {
  match: FantasyHomeMatch;
  onOpen: (cricketMatchId: string) => void;
}

/** A match of a list; drawn again only when its own match has changed. */
export const MatchRow = memo(function MatchRow({ match, onOpen }: Props) {
  return <FantasyMatchCard match={match} onPress={() => onOpen(match.cricketMatchId)} />;
});
