import { useEffect } from 'react';

import { invalidateWalletQueries } from '@/api/invalidation';
import { usePaymentsConfig } from '@/api/useWallet';
import { useAuthFetchEnabled } from '@/core/store/auth';
import {
  useUiActions,
  useWalletSheetMode,
  useWalletSheetNonce,
  useWalletSheetOpen,
  useWalletSheetSource,
} from '@/core/store/ui';
import { useRequestedSheet } from '@/ui/sheets/useRequestedSheet';
import { VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

import { PayAmountSheet } from './PayAmountSheet';

const SNAP_POINTS = ['92%'];

/** The one sheet in which money is added or withdrawn. It opens for every request, wherever that came from. */
export function WalletSheetHost() {
  const isAsked = useWalletSheetOpen();
  const mode = useWalletSheetMode();
  const source = useWalletSheetSource();
  const nonce = useWalletSheetNonce();
  const { closeWalletSheet } = useUiActions();
  const signedIn = useAuthFetchEnabled();
  const { depositsEnabled, withdrawalsEnabled } = usePaymentsConfig();
  const isAllowed = signedIn && (mode === 'withdraw' ? withdrawalsEnabled : depositsEnabled);
  const { sheet, dismiss } = useRequestedSheet(isAsked && isAllowed && nonce);
  const onDismiss = () => {
    closeWalletSheet();
    invalidateWalletQueries(); // a refusal may have told that payments have been closed meanwhile
  };

  useEffect(() => {
    if (!isAsked || isAllowed) return;
    dismiss();
    closeWalletSheet();
  }, [isAsked, isAllowed, dismiss, closeWalletSheet]);

  return (
    <VelunBottomSheetModal
      ref={sheet}
      snapPoints={SNAP_POINTS}
      contentWrapper="none"
      stackBehavior="push" // money may be what another sheet lacks
      onDismiss={onDismiss}
    >
      {isAsked && isAllowed && (
        <PayAmountSheet
          key={`${mode} ${source}`}
          direction={mode === 'withdraw' ? 'payout' : 'payin'}
          source={source}
          onClose={dismiss}
        />
      )}
    </VelunBottomSheetModal>
  );
}
