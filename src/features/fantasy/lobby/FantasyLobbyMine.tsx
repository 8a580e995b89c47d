import { useDeferredValue } from 'react';
import { useTranslation } from 'react-i18next';

import { Box } from '@/ui/primitives';

import type { FantasyMyEntry } from '../data/entries';
import { FantasyListState } from '../kit/FantasyListState';
import { FantasyMyEntryCard } from './FantasyMyEntryCard';

interface Props {
  entries: readonly FantasyMyEntry[];
  loading: boolean;
  error: unknown;
  onOpen: (contestNo: string) => void;
}

/** A refused team may enter again, so that only the entry's own number tells the two apart. */
const keyOf = ({ entryNo, contestNo, teamLabel }: FantasyMyEntry, at: number) =>
  entryNo || `${contestNo}-${teamLabel}-${at}`;

/** The user's entries in the contests of a match. */
export function FantasyLobbyMine({ entries, loading, error, onOpen }: Props) {
  const { t } = useTranslation();
  const isEmpty = entries.length === 0;
  return (
    <FantasyListState
      loading={loading && isEmpty}
      error={isEmpty && error}
      empty={isEmpty}
      emptyTitle={t('fantasy.emptyMyContests')}
      emptyBody={t('fantasy.emptyMyContestsBody')}
    >
      <Entries entries={entries} onOpen={onOpen} />
    </FantasyListState>
  );
}

/** The first screenful is there at once; the rest is drawn behind it, without holding up a tap. */
function Entries({ entries, onOpen }: Pick<Props, 'entries' | 'onOpen'>) {
  const shown = useDeferredValue(entries, entries.slice(0, 8));
  return (
    <Box gap="space2">
      {shown.map((entry, at) => (
        <FantasyMyEntryCard key={keyOf(entry, at)} entry={entry} onOpen={onOpen} />
      ))}
    </Box>
  );
}
