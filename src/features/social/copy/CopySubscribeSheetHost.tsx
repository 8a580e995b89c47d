import { useEffect } from 'react';

import { store } from '@/core/store';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { useCopySubscribeRequest, useUiActions } from '@/core/store/ui';
import { useRequestedSheet } from '@/ui/sheets/useRequestedSheet';
import { VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

import { CopySubscribeSheet } from './CopySubscribeSheet';

const SNAP_POINTS = ['88%'];

const heldRequest = () => store.getState().ui.copySubscribeRequest;

/** The one sheet in which copying a trader begins, changes and ends. It opens for every request. */
export function CopySubscribeSheetHost() {
  const request = useCopySubscribeRequest();
  const signedIn = useAuthFetchEnabled();
  const { clearCopySubscribe } = useUiActions();
  const { sheet, dismiss } = useRequestedSheet(signedIn && request);

  useEffect(() => {
    if (!request || signedIn) return;
    sheet.current?.dismiss();
    clearCopySubscribe();
  }, [request, signedIn, sheet, clearCopySubscribe]);

  return (
    <VelunBottomSheetModal
      ref={sheet}
      snapPoints={SNAP_POINTS}
      contentWrapper="none"
      onDismiss={clearCopySubscribe}
    >
      {request && signedIn && (
        <CopySubscribeSheet
          key={request.nonce}
          request={request}
          onClose={() => {
            // An answer may come after another trader's sheet has taken the place of this one.
            if (heldRequest()?.nonce === request.nonce) dismiss();
          }}
        />
      )}
    </VelunBottomSheetModal>
  );
}
