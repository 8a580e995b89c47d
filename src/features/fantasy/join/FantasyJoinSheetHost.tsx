import { useEffect } from 'react';

import { store } from '@/core/store';
import { type FantasyJoinRequest, useFantasyJoinRequest, useUiActions } from '@/core/store/ui';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useRequestedSheet } from '@/ui/sheets/useRequestedSheet';
import { VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

import { FantasyJoinSheet } from './FantasyJoinSheet';

const SNAP_POINTS = ['82%'];

const heldRequest = () => store.getState().ui.fantasyJoinRequest;
const isHeld = ({ nonce }: FantasyJoinRequest) => heldRequest()?.nonce === nonce;

/** The one sheet in which contests are entered. It opens for every request, wherever in the area it comes from. */
export function FantasyJoinSheetHost() {
  const request = useFantasyJoinRequest();
  const { clearFantasyJoin } = useUiActions();
  const { push } = useNavigationGuard();
  const { sheet, dismiss } = useRequestedSheet(request);
  // Whoever leaves the area or signs out has asked for nothing when the area opens again.
  useEffect(() => () => void clearFantasyJoin(), [clearFantasyJoin]);

  return (
    <VelunBottomSheetModal
      ref={sheet}
      snapPoints={SNAP_POINTS}
      contentWrapper="none"
      onDismiss={clearFantasyJoin}
    >
      {request && (
        <FantasyJoinSheet
          key={request.nonce}
          request={request}
          push={push}
          isOpen={() => isHeld(request)}
          onClose={() => {
            // At the end of a run another sheet may be open.
            if (isHeld(request)) dismiss();
          }}
        />
      )}
    </VelunBottomSheetModal>
  );
}
