/*
 * Takes the home matches, keeps those that liveFantasyMatches picks and hands them as cards to
 * MatchStackScreen, which draws the loading, error and empty states. The whole list goes along for
 * its loading state and refetch, while emptiness is judged by the picked matches.
 */
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useRefreshOnReturn } from '@/navigation/useRefreshOnReturn';

import { liveFantasyMatches } from '../data/phases';
import { useFantasyHomeMatches } from '../data/reads';
import { MatchRow } from './MatchRow';
import { MatchStackScreen } from './MatchStackScreen';
import { useOpenFantasyMatch } from './useOpenFantasyMatch';

/** All matches in play. */
export function FantasyLiveMatchesScreen() {
  const { t } = useTranslation();
  const openMatch = useOpenFantasyMatch();
  const list = useFantasyHomeMatches();
  useRefreshOnReturn(() => void list.refetch(), useOptionalIsFocused()); // matches go on while the phone sleeps
  // No time is passed in and the memo depends on the matches alone, so a match enters or leaves
  // with a new answer, not with the clock.
  const live = useMemo(() => liveFantasyMatches(list.matches), [list.matches]);
  return (
    <MatchStackScreen
      title={t('fantasy.liveMatches')}
      list={list}
      isEmpty={live.length === 0}
      emptyTitle={t('fantasy.emptyLive')}
      emptyBody={t('fantasy.emptyLiveBody')}
    >
      {live.map((match) => (
        <MatchRow key={match.cricketMatchId} match={match} onOpen={openMatch} />
      ))}
    </MatchStackScreen>
  );
}
