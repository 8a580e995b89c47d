/*
 * Filters the user's matches down to the open ones and stacks them as rows. The frame gets the
 * whole read, and is told separately whether any row is left.
 */
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { openMyFantasyMatches } from '../data/phases';
import { useFantasyMyMatches } from '../data/reads';
import { MatchStackScreen } from '../home/MatchStackScreen';
import { useOpenFantasyMatch } from '../home/useOpenFantasyMatch';
import { MyMatchRow } from './MyMatchRow';

/** The user's matches that aren't over. */
export function FantasyMyMatchesScreen() {
  const { t } = useTranslation();
  const openMatch = useOpenFantasyMatch();
  const list = useFantasyMyMatches();
  const open = useMemo(() => openMyFantasyMatches(list.matches), [list.matches]);
  // `isEmpty` looks at the filtered matches: if two are fetched and the filter leaves neither, the
  // empty text is due although the read holds data.
  return (
    <MatchStackScreen
      title={t('fantasy.myMatches')}
      list={list}
      isEmpty={open.length === 0}
      emptyTitle={t('fantasy.emptyMyMatches')}
      emptyBody={t('fantasy.emptyMyMatchesBody')}
    >
      {open.map((match) => (
        <MyMatchRow key={match.cricketMatchId} match={match} onOpen={openMatch} />
      ))}
    </MatchStackScreen>
  );
}
