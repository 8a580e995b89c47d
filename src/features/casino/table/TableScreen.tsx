/*
 * Frames a game's screen: header, game area, result pop-up and the sheets for rules and custom
 * stakes. The round's query state decides through ScreenState whether loading, an error, an empty
 * notice or the game's children show. Header, pop-up and sheets stand outside ScreenState, so the
 * way back and the rules remain when the game can't be shown. The pop-up's result also feeds
 * KeysRestContext, through which the bet keys below learn when to rest.
 */
import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { refetchFailed } from '@/api/refetchFailed';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useSafeBack } from '@/navigation/useSafeBack';
import { CatalogRealtimeHost } from '@/realtime/catalogChannel';
import type { ColorToken } from '@/theme/palette';
import { useTheme } from '@/theme/theme';
import { tellChange } from '@/ui/doubleTap';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { useTellDrawn } from '@/ui/frames/firstScreen';
import { Box, StatusBarChrome } from '@/ui/primitives';
import type { SheetHandle } from '@/ui/sheets/VelunBottomSheetModal';
import { useGivesWay } from '@/ui/useGivesWay';

import { KeysRestContext } from '../bets/TableKeyButton';
import type { RoundResult } from '../rounds/roundResults';
import type { CasinoRoundState } from '../rounds/useCasinoRound';
import { CustomStakeSheet } from './CustomStakeSheet';
import { RoundResultModal } from './RoundResultModal';
import { TableHeader } from './TableHeader';
import { TableRulesSheet } from './TableRulesSheet';
import type { TableStake } from './useTableStake';

interface Props {
  title: string;
  /**
   * The frame only asks whether a current round exists, so any kind of round fits and its contents
   * aren't looked at.
   */
  round: Pick<
    CasinoRoundState<{ currentRound: object | null }>,
    'meta' | 'loading' | 'fetching' | 'error' | 'refetch'
  >;
  walletText: string | null;
  /**
   * Goes only to the custom stake sheet; the header has its own ready text.
   */
  balanceMinor: number | null;
  /**
   * Brings the ref by which the custom sheet is opened elsewhere, and the save that takes its
   * amount.
   */
  stake: TableStake;
  /** What the sheet of rules says. */
  rules: ReactNode;
  /** The pop-up that tells how the round went. */
  resultPopUp?: { result: RoundResult | null; overline: string; value: string; onClose: () => void };
  /** Where having no round is not the whole story. */
  empty?: { isEmpty: boolean; title: string; body: string };
  background?: ColorToken;
  children: ReactNode;
}

/** The frame of every game's screen. */
export function TableScreen(props: Props) {
  const {
    title,
    round,
    walletText,
    balanceMinor,
    stake,
    rules,
    resultPopUp,
    background = 'dicePage',
  } = props;
  const { t } = useTranslation();
  const { spacing } = useTheme();
  // The top inset pads the frame, while the bottom one is added inside the scrolled content, so
  // the last items can be scrolled clear of the screen's edge.
  const { top, bottom } = useSafeAreaInsets();
  const goBack = useSafeBack();
  const isShown = useOptionalIsFocused();
  // Shared by the header, which opens the sheet, and the sheet itself; a press before the sheet is
  // mounted does nothing.
  const rulesSheet = useRef<SheetHandle>(null);
  const [refreshing, setRefreshing] = useState(false);
  // Read from the result as passed in, not from the one hidden while another screen is on top, so
  // the keys follow the round in both cases.
  const toldNo = resultPopUp?.result?.roundNo ?? null;
  // Remembers which result the user closed by hand, so that it can be told from one that went away
  // by itself.
  const [closedNo, setClosedNo] = useState<string | null>(null);
  const keysRest = useGivesWay(toldNo, closedNo); // the next round has taken the result away
  useTellDrawn();
  useLayoutEffect(tellChange, []); // a key, which bets at one tap, comes up where the way here was pressed
  const retry = useUserRefresh(round.fetching, refetchFailed);
  // Without an own notice the table is empty when the meta or its current round is missing. A
  // given one replaces the test and both texts together, so it must cover a missing round as well.
  const empty = props.empty ?? {
    isEmpty: !round.meta?.currentRound,
    title: t('casino.noRoundTitle'),
    body: t('casino.noRoundBody'),
  };

  // For the pull gesture only; the retry button has its own path through useUserRefresh. The
  // spinner is set and then dropped in the next frame, whether or not the answer has come.
  function refresh() {
    setRefreshing(true);
    round.refetch();
    // The table shows what comes; nobody has to wait for it.
    requestAnimationFrame(() => setRefreshing(false));
  }

  return (
    <Box flex={1} backgroundColor={background} style={{ paddingTop: top }}>
      <StatusBarChrome backgroundColor={background} />
      <CatalogRealtimeHost />
      <Box paddingHorizontal="pageGutter" paddingVertical="space2">
        <TableHeader
          title={title}
          walletAmount={walletText}
          onBack={goBack}
          onHelp={() => rulesSheet.current?.present()}
        />
      </Box>
      <ScreenState
        // A game that failed is asked for again by itself, behind the button that the user is about to press.
        loading={retry.refreshing || (round.loading && !round.error)}
        error={round.error}
        errorTitle={t('casino.loadError')}
        onRetry={retry.onRefresh}
        empty={empty.isEmpty}
        emptyTitle={empty.title}
        emptyDescription={empty.body}
      >
        <ScrollView
          showsVerticalScrollIndicator={false}
          refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refresh} />}
          contentContainerStyle={{
            gap: spacing.space4,
            paddingTop: spacing.space1,
            paddingHorizontal: spacing.pageGutter,
            paddingBottom: bottom + spacing.space8,
          }}
        >
          <KeysRestContext value={keysRest}>{props.children}</KeysRestContext>
        </ScrollView>
      </ScreenState>
      {resultPopUp && (
        <RoundResultModal
          {...resultPopUp}
          result={isShown ? resultPopUp.result : null} // over another screen a toast tells it
          onClose={() => {
            // Noted together with the closing. The number comes from the render that showed the
            // result, so it still holds after onClose has cleared it.
            setClosedNo(toldNo);
            resultPopUp.onClose();
          }}
        />
      )}
      <TableRulesSheet ref={rulesSheet}>{rules}</TableRulesSheet>
      <CustomStakeSheet ref={stake.customSheet} balanceMinor={balanceMinor} onSave={stake.save} />
    </Box>
  );
}
