import { useSegments } from 'expo-router';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';

import { useToast } from '@/core/show';
import type { AlertKind } from '@/core/toastQueue';
import type { TextKey } from '@/i18n/types';

import type { PayCopy } from './payResult';
import { runDismissedPayReturn, runPayReturn, setPayReturnListener } from './payReturn';
import { providePayReturn } from './payReturnLink';

const TOASTS = {
  moneyAdded: ['wallet.moneyAdded', 'success'],
  withdrawalSent: ['wallet.withdrawalSent', 'success'],
  paymentNotCompleted: ['wallet.paymentNotCompleted', 'error'],
  waiting: ['wallet.waitingForConfirmation', 'info'],
} satisfies Record<PayCopy, [TextKey, AlertKind]>;

/** Where users look for money that has not come. */
const MONEY_SCREENS = ['profile', 'transactions'];

/** Tells how payments end, also one that nobody has told the end of by the time the user looks for it. */
export function PayReturnHost() {
  const { t } = useTranslation();
  const toast = useToast();
  useEffect(() => {
    setPayReturnListener((copy) => {
      const [text, kind] = TOASTS[copy];
      toast.show(t(text), kind);
    });
    return () => setPayReturnListener(null);
  }, [t, toast]);

  useEffect(() => {
    providePayReturn((back) => void runPayReturn(back));
    return () => providePayReturn(null);
  }, []);

  const segments: string[] = useSegments();
  useEffect(() => {
    if (segments.some((segment) => MONEY_SCREENS.includes(segment))) void runDismissedPayReturn();
  }, [segments]);
  return null;
}
