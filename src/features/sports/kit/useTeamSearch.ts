import { useCallback, useState } from 'react';

const NO_SEARCH: { text: string; teamId: string | null } = { text: '', teamId: null };

/** What a sport's page is searched for; the search bar comes and goes with the page, and this stays. */
export function useTeamSearch() {
  const [search, setSearch] = useState(NO_SEARCH);
  const onSearch = useCallback(
    (text: string, teamId: string | null) =>
      setSearch((held) => (held.text === text && held.teamId === teamId ? held : { text, teamId })),
    [],
  );
  return { ...search, active: search.text !== '' || search.teamId !== null, onSearch };
}
