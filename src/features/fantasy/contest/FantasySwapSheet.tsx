/*
 * Lets the user pick another team for an entry and sends the swap. The outer component owns
 * opening and closing: it presents the sheet on a request and dismisses it when the entry goes
 * away. The body owns the pick and the call, and is keyed by entry number, so another entry starts
 * with nothing picked. Results come back as toasts, which still make sense if the sheet has been
 * closed meanwhile.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useToast } from '@/core/show';
import { useStableCallback } from '@/core/useStableCallback';
import { Button } from '@/ui/buttons/Button';
import { Box, Text } from '@/ui/primitives';
import { SheetFooter } from '@/ui/sheets/SheetFooter';
import { SheetFrame } from '@/ui/sheets/SheetFrame';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { useRequestedSheet } from '@/ui/sheets/useRequestedSheet';
import { VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

import type { FantasyEntry, joinableTeams } from '../data/entries';
import { fantasyFailureKey, fantasyFailureMessage } from '../data/failures';
import { useSwapFantasyEntryTeam } from '../data/mutations';
import type { FantasyPlayer } from '../data/players';
import { buildTeamView } from '../data/teamRules';
import { FantasyJoinTeamRow } from '../join/FantasyJoinTeamRow';

interface ContentProps {
  contestNo: string;
  entry: FantasyEntry;
  /** All of the user's teams for the match. */
  rows: ReturnType<typeof joinableTeams>;
  /**
   * While null, rows are listed with a null view, so a team can still be picked by its label.
   */
  squadByPid: ReadonlyMap<string, FantasyPlayer> | null;
  sideOrder: readonly string[];
}

interface Props extends Omit<ContentProps, 'entry'> {
  /** The sheet closes when it can't be swapped any more. */
  entry: FantasyEntry | null;
  /** What the user has asked for, another object each time. */
  request: object | null;
  onDismiss: () => void;
}

const SNAP_POINTS = ['70%'];

/** Gives an entry another of the user's teams. */
export function FantasySwapSheet({ entry, request, onDismiss, ...content }: Props) {
  // Null when either is missing, so a request without an entry asks for nothing.
  const { sheet, dismiss } = useRequestedSheet(entry && request);
  const isOpen = entry !== null;
  // Depends on isOpen and not on the entry itself, so an entry that is merely reloaded as a new
  // object doesn't run this again.
  useEffect(() => {
    if (!isOpen) dismiss();
  }, [isOpen, dismiss]);
  // A swap may end when its sheet has long been closed, and another one is open.
  const close = useStableCallback((entryNo: string | undefined) => {
    // Each body passes the number it was made for. If the swap for entry "a" ends while the sheet
    // shows "b", the numbers differ and "b" stays open.
    if (entryNo === entry?.entryNo) dismiss();
  });
  return (
    <VelunBottomSheetModal ref={sheet} snapPoints={SNAP_POINTS} contentWrapper="none" onDismiss={onDismiss}>
      {entry && (
        <FantasySwapSheetBody
          key={entry.entryNo}
          entry={entry}
          {...content}
          onClose={() => close(entry.entryNo)}
        />
      )}
    </VelunBottomSheetModal>
  );
}

function FantasySwapSheetBody({
  contestNo,
  entry,
  rows,
  squadByPid,
  sideOrder,
  onClose,
}: ContentProps & { onClose: () => void }) {
  const { t } = useTranslation();
  const { show } = useToast();
  const { swap, isPending } = useSwapFantasyEntryTeam();
  // Holds a team number, not a row, so the selection survives when rows are replaced by fresh
  // objects.
  const [picked, pick] = useState<string | null>(null);

  // Handles its own failures with a toast, which is why the button can drop the promise.
  const confirm = async () => {
    // An entry without a number can't be swapped, so nothing is sent for it even if a team is
    // picked.
    if (!picked || !entry.entryNo) return;
    const team = rows.find((row) => row.team.teamNo === picked)?.team.label ?? '';
    try {
      // Success is announced and the sheet closed only after this resolves; a rejection skips
      // both.
      await swap(contestNo, entry.entryNo, picked);
      show(t('fantasy.swapTeamDone', { team }));
      onClose();
    } catch (error) {
      show(fantasyFailureMessage(error, t), 'error');
      // Once the failure says locked, trying again is pointless, so the sheet closes. After other
      // failures it stays open with the pick kept, ready for another try.
      if (fantasyFailureKey(error) === 'fantasy.errLocked') onClose();
    }
  };
  return (
    <SheetFrame
      header={
        <SheetHeader
          title={t('fantasy.swapTeam')}
          onClose={onClose}
          closeAccessibilityLabel={t('common.closeSheet')}
        />
      }
      footer={
        <SheetFooter sticky={false}>
          <Button
            size="lg"
            title={t(picked ? 'fantasy.swapTeamConfirm' : 'fantasy.swapTeamPick')}
            disabled={!picked}
            loading={isPending}
            onPress={() => void confirm()}
          />
        </SheetFooter>
      }
    >
      <Box gap="space3" paddingTop="space4">
        <Text variant="caption">{t('fantasy.swapTeamBody', { current: entry.teamLabel })}</Text>
        <Box role="radiogroup" aria-label={t('fantasy.swapTeamPick')} gap="space3">
          {rows.map(({ team, joined }) => (
            <FantasyJoinTeamRow
              key={team.teamNo}
              label={team.label}
              view={squadByPid && buildTeamView(team, squadByPid, sideOrder)}
              sideOrder={sideOrder}
              selected={team.teamNo === picked}
              joined={joined}
              selection="single"
              joinedLabel={team.teamNo === entry.teamNo ? t('fantasy.currentTeam') : undefined}
              onToggle={() => pick(team.teamNo)}
            />
          ))}
        </Box>
      </Box>
    </SheetFrame>
  );
}
