/*
 * Frames match cards in a titled stack screen with pull to refresh. The caller picks the matches
 * and passes their cards as children, so list.matches may be full while isEmpty is true. Loading
 * and error reach FantasyListState only while isEmpty, so a failed reload leaves the cards in
 * place.
 */
import type { ReactNode } from 'react';

import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box } from '@/ui/primitives';

import { FantasyListState } from '../kit/FantasyListState';

interface Props {
  title: string;
  /** The list of which the screen shows some matches. */
  list: { matches: readonly unknown[]; loading: boolean; error: unknown; refetch: () => Promise<void> };
  /** None of them belongs here. */
  isEmpty: boolean;
  emptyTitle: string;
  emptyBody: string;
  children: ReactNode;
}

/** A screen above the tabs with cards of matches. */
export function MatchStackScreen({ title, list, isEmpty, emptyTitle, emptyBody, children }: Props) {
  const { matches, loading, error, refetch } = list;
  // Judged by the whole list, not by isEmpty: with 5 matches of which none belongs here, a reload
  // is reported both as a refresh and as loading.
  const pull = useUserRefresh(loading && matches.length > 0, () => void refetch());
  return (
    <StackSubScreen title={title} refreshControl={<RefreshControl {...pull} />}>
      <Box paddingTop="space4" paddingHorizontal="pageGutter">
        <FantasyListState
          loading={loading && isEmpty}
          error={isEmpty && error}
          empty={isEmpty}
          emptyTitle={emptyTitle}
          emptyBody={emptyBody}
        >
          <Box gap="space2">{children}</Box>
        </FantasyListState>
      </Box>
    </StackSubScreen>
  );
}
