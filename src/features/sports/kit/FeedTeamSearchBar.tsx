/*
 * Holds the state of the search and turns it into calls of onSearch. Typed text goes out after a
 * pause and without a team id, while a pick, the search key and closing report at once. Any edit
 * drops the picked team and lets the suggestions show again.
 */
import { memo, type ReactElement, useCallback, useEffect, useMemo, useState } from 'react';
import { Keyboard } from 'react-native';

import type { FeedTeam } from '@/api/sports';

import { FeedTeamSearch } from './FeedTeamSearch';
import { FeedTeamSuggestions } from './FeedTeamSuggestions';
import { FEED_SEARCH_DEBOUNCE_MS, teamSuggestions } from './teamSearch';

interface Props {
  teams: readonly FeedTeam[];
  label: string;
  /** The page's chip row, with the search field as its trailing element. */
  renderChips: (search: ReactElement) => ReactElement;
  /** What the page is searched for while the bar is built anew. */
  initialSearch: string;
  initialTeamId: string | null;
  onSearch: (text: string, teamId: string | null) => void;
}

/** The chips of a sport's page with its search, and the teams that the user may mean. */
export const FeedTeamSearchBar = memo(function FeedTeamSearchBar({
  teams,
  label,
  renderChips,
  initialSearch,
  initialTeamId,
  onSearch,
}: Props) {
  const [open, setOpen] = useState(initialSearch !== '');
  const [text, setText] = useState(initialSearch);
  const [teamId, setTeamId] = useState(initialTeamId);
  const [answered, setAnswered] = useState(initialSearch !== '');

  // A picked team has already been reported, or came in with the page, and a timer would overwrite
  // its id with null. Each edit clears the last timer, so only the text that rests is sent. A new
  // onSearch also restarts the pause, so the parent should keep it stable.
  useEffect(() => {
    if (teamId !== null) return undefined;
    const pause = setTimeout(() => onSearch(text.trim(), null), FEED_SEARCH_DEBOUNCE_MS);
    return () => clearTimeout(pause);
  }, [text, teamId, onSearch]);

  const edit = useCallback((next: string) => {
    setText(next);
    setTeamId(null);
    setAnswered(false);
  }, []);
  const close = useCallback(() => {
    // Clears the team along with the text; the direct call below spares the page the pause.
    edit('');
    setOpen(false);
    onSearch('', null);
  }, [edit, onSearch]);
  const submit = useCallback(() => {
    // Hides the suggestions though the text stays as it is.
    setAnswered(true);
    if (teamId === null) onSearch(text.trim(), null);
  }, [text, teamId, onSearch]);
  const pick = useCallback(
    (team: FeedTeam) => {
      // Sets the text directly, because edit would drop the team again.
      setText(team.name);
      setTeamId(team.teamId);
      setAnswered(true);
      onSearch(team.name, team.teamId);
      Keyboard.dismiss();
    },
    [onSearch],
  );

  const suggestions = useMemo(() => teamSuggestions(teams, text), [teams, text]);
  return (
    <>
      {renderChips(
        <FeedTeamSearch
          {...{ label, open, text }}
          onOpen={() => setOpen(true)}
          onChangeText={edit}
          onSubmit={submit}
          onClose={close}
        />,
      )}
      {open && !answered && suggestions.length > 0 && (
        <FeedTeamSuggestions teams={suggestions} onPick={pick} />
      )}
    </>
  );
});
