/*
 * Draws a chip for all leagues and one for each league given, and reports a tap through onSelect,
 * with null or the league's name. The parent holds the selection. Names serve as keys, so they
 * must be distinct.
 */
import { useTranslation } from 'react-i18next';

import { FantasyChip, FantasyChipRow } from '../kit/FantasyChip';

interface Props {
  leagues: readonly string[];
  /** Null for all of them. */
  selected: string | null;
  onSelect: (league: string | null) => void;
}

export function FantasyLeagueChips({ leagues, selected, onSelect }: Props) {
  const { t } = useTranslation();
  return (
    <FantasyChipRow toEdges>
      <FantasyChip
        compact
        label={t('fantasy.allLeagues')}
        active={selected === null}
        onPress={() => onSelect(null)}
      />
      {leagues.map((league) => (
        <FantasyChip
          key={league}
          compact
          label={league}
          active={league === selected}
          onPress={() => onSelect(league)}
        />
      ))}
    </FantasyChipRow>
  );
}
