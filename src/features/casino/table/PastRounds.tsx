/*
 * Shows a table's latest results as a strip and, once that is pressed, a sheet with the user's own
 * rounds above everybody's. PastRounds holds the open flag and passes it to OwnRounds and
 * renderRounds, so both lists know whether the sheet is up. OwnRounds loads through
 * useGrowingRounds, drops the rounds that the table hasn't told yet and words each bet with
 * useBetText. LoadMore and PastRound are exported, so that a list given through renderRounds can
 * be built from them, too.
 */
import { type ReactNode, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { CasinoMyBet } from '@/api/casino';
import { readAmountOrNull } from '@/core/read';
import { quoteSide } from '@/market/quoteSide';
import { useRs } from '@/theme/theme';
import { Spinner } from '@/ui/feedback/Spinner';
import { Box, Text } from '@/ui/primitives';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

import { useCasinoMyRounds } from '../rounds/casinoHistory';
import { HistoryChip, type HistoryItem, TableHistoryStrip } from './TableHistoryStrip';
import { useGrowingRounds } from './useGrowingRounds';

interface Props {
  game: string;
  title: string;
  chips: readonly HistoryItem[];
  /** What a question is called in the list of own bets. */
  questionName: (slug: string) => string;
  /** Whether the table has told how a round ended. */
  isTold: (roundNo: string) => boolean;
  /** Everybody's rounds, below the own ones. */
  renderRounds: (open: boolean) => ReactNode;
}

/** The last results, which open the sheet of all past rounds. */
export function PastRounds({ game, title, chips, questionName, isTold, renderRounds }: Props) {
  const { t } = useTranslation();
  const sheet = useRef<SheetHandle>(null);
  // Cleared in onDismiss alone: the close button only dismisses the sheet and leaves the flag to
  // that callback.
  const [open, setOpen] = useState(false);
  return (
    <>
      <TableHistoryStrip
        items={chips}
        accessibilityLabel={`${title}, ${t('casino.viewAll')}`}
        onPress={() => {
          setOpen(true);
          sheet.current?.present();
        }}
      />
      <VelunBottomSheetModal
        ref={sheet}
        snapPoints={['50%', '85%']}
        onDismiss={() => setOpen(false)}
        header={
          <SheetHeader
            title={title}
            onClose={() => sheet.current?.dismiss()}
            closeAccessibilityLabel={t('trading.close')}
          />
        }
      >
        <Box gap="space3" paddingTop="space3" paddingBottom="space8">
          <OwnRounds {...{ game, open, questionName, isTold }} />
          {renderRounds(open)}
        </Box>
      </VelunBottomSheetModal>
    </>
  );
}

/**
 * The user's own rounds, which take no room, heading included, while there are none to show.
 */
function OwnRounds({
  game,
  open,
  questionName,
  isTold,
}: Pick<Props, 'game' | 'questionName' | 'isTold'> & { open: boolean }) {
  const { t } = useTranslation();
  const { rows, ...more } = useGrowingRounds(useCasinoMyRounds, game, open);
  const tell = useBetText();
  // Without this filter the sheet would give away how a round ended before the playfield has told
  // it. Rows that are null count as no rounds.
  const told = (rows ?? []).filter(({ roundNo }) => isTold(roundNo));
  // Rows that are still null after a failure keep the section up, so that LoadMore has a place to
  // offer the retry.
  if (told.length === 0 && !(more.failed && rows === null)) return null;
  return (
    <>
      <Text variant="label" role="heading">
        {t('casino.yourRounds')}
      </Text>
      {told.map(({ roundNo, bets }) => (
        <Box key={roundNo}>
          <Text variant="bodyStrong">{t('casino.roundNumber', { roundNo })}</Text>
          {bets.map((bet, place) => (
            <Text key={place} variant="caption" color="textSecondary">
              {tell(bet, questionName(bet.slug))}
            </Text>
          ))}
        </Box>
      ))}
      <LoadMore {...more} />
    </>
  );
}

/**
 * Gives back a function that words one bet. The order of its checks matters, as each text is
 * returned by the first one that fits.
 */
function useBetText() {
  const { t } = useTranslation();
  return ({ side: key, status, cost, payout }: CasinoMyBet, title: string): string => {
    const side = quoteSide(t(key === 'yes' ? 'common.yes' : 'common.no'));
    // A cost of 198.00 with a payout of 640.00 is won, 20.00 with 20.00 is refunded, and a payout
    // of 0.00 is lost. A settled bet whose payout is null falls through to the texts further down.
    if (status === 'settled' && payout !== null) {
      // An amount that can't be read counts as 0, so the bet is worded as lost.
      const paid = readAmountOrNull(payout) ?? 0;
      // Money that came back is no win.
      if (paid > 0 && paid === readAmountOrNull(cost))
        return t('casino.myBetRefunded', { title, side, payout });
      return paid > 0
        ? t('casino.myBetWon', { title, side, payout })
        : t('casino.myBetLost', { title, side });
    }
    // The cost goes before the status, so the rejected and open texts are left to bets whose cost
    // is null or empty.
    if (cost) return t('casino.myBetCost', { title, side, cost });
    return t(status === 'rejected' ? 'casino.myBetRejected' : 'casino.myBetOpen', { title, side });
  };
}

type More = Pick<ReturnType<typeof useGrowingRounds>, 'hasMore' | 'loading' | 'failed' | 'loadMore'>;

/** Below the rounds that are there, if there are others. */
export function LoadMore({ hasMore, loading, failed, loadMore }: More) {
  const { t } = useTranslation();
  // hasMore decides alone: without it neither the spinner nor the retry appears.
  if (!hasMore) return null;
  // Both labels share one press handler, so a retry is simply another loadMore.
  const label = t(failed ? 'common.retry' : 'casino.loadMore');
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-busy={loading}
      onPress={loading ? undefined : loadMore} // keeps the focus meanwhile
      style={{ minHeight: 44, alignItems: 'center', justifyContent: 'center' }}
    >
      {loading ? (
        <Spinner />
      ) : (
        <>
          {failed && <Text variant="caption">{t('common.somethingWentWrong')}</Text>}
          <Text variant="label" color="brand600">
            {label}
          </Text>
        </>
      )}
    </Pressable>
  );
}

/** One of everybody's rounds. */
export function PastRound({
  chip,
  detail,
  size,
}: {
  /**
   * Its key is also printed as the round's number, so it has to be the roundNo.
   */
  chip: HistoryItem;
  /** What happened. */
  detail: string;
  size?: number;
}) {
  const { t } = useTranslation();
  const rs = useRs();
  // Serves as the column's width and the chip's height, which makes the place for the chip a
  // square. A given size is used as it is; only the default goes through rs.
  const side = size ?? rs(34);
  return (
    <Box flexDirection="row" alignItems="center" gap="space3">
      <Box style={{ width: side }}>
        <HistoryChip label={chip.label} tone={chip.tone} height={side} />
      </Box>
      <Box flex={1}>
        <Text variant="bodyStrong">{t('casino.roundNumber', { roundNo: chip.key })}</Text>
        <Text variant="caption" color="textSecondary">
          {detail}
        </Text>
      </Box>
    </Box>
  );
}
