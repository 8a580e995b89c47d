import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { trackAppEvent } from '@/api/analytics';
import type { CopySubscription } from '@/api/copy';
import { useCopySubscriptions, useUpsertCopySubscription } from '@/api/useCopyTrading';
import { getErrorMessage } from '@/core/errors';
import { useToast } from '@/core/show';

import { CAP, type Choice, MIRROR, pickReady, showStored } from './termChoice';
import { useStopCopying } from './useStopCopying';

export interface CopyTerms {
  mirror: Choice;
  cap: Choice;
  /** Those to copy; none stands for all. */
  eventTypes: readonly string[];
  enabled: boolean;
}

const AT_FIRST: CopyTerms = {
  mirror: pickReady(100),
  cap: pickReady(10_000),
  eventTypes: [],
  enabled: true,
};

const termsOf = ({ mirrorBps, maxNotionalMinor, eventTypes, enabled }: CopySubscription): CopyTerms => ({
  mirror: showStored(MIRROR, mirrorBps),
  cap: showStored(CAP, maxNotionalMinor),
  eventTypes,
  enabled,
});

/** They may have been changed on another phone since the page below was opened, and to save replaces them all. */
const ASK_AGAIN = { refetchOnMountOrArgChange: true };

/** The terms on which a trader is copied: those that the servers have, as the user changes them. */
export function useCopyForm(leaderUserNo: string, onDone: () => void) {
  const { t } = useTranslation();
  const toast = useToast();
  const { byLeader, isFirstLoad, isKnown, error: listError } = useCopySubscriptions(ASK_AGAIN);
  const { mutateAsync, isPending, isUnderWay } = useUpsertCopySubscription(leaderUserNo);
  /** The sheet slides away, and a tap on Save would begin anew what has just been stopped. */
  const isClosing = useRef(false);
  const subscription = byLeader.get(leaderUserNo);
  const { askToStop, isStopping } = useStopCopying(subscription?.id, () => {
    isClosing.current = true;
    trackAppEvent('copy_unsubscribed');
    onDone();
  });

  const [shown, setShown] = useState(subscription);
  const [terms, setTerms] = useState(() => (subscription ? termsOf(subscription) : AT_FIRST));
  if (subscription !== shown) {
    setShown(subscription);
    if (subscription) setTerms(termsOf(subscription));
  }

  const { mirror, cap, eventTypes, enabled } = terms;
  const isGood = mirror.isGood && cap.isGood;

  const save = async () => {
    if (!isGood || !isKnown || isClosing.current || isUnderWay()) return;
    try {
      await mutateAsync({
        leaderUserNo,
        mirrorBps: mirror.value,
        maxNotionalMinor: cap.value,
        eventTypes: [...eventTypes],
        enabled,
      });
    } catch (error) {
      toast.show(getErrorMessage(error), 'error');
      return;
    }
    isClosing.current = true;
    trackAppEvent('copy_subscribed');
    toast.show(t('copy.saved'), 'success');
    onDone();
  };

  return {
    subscription,
    terms,
    /** Not while the terms are on their way: what is then to be seen would not be what was saved. */
    change: (fields: Partial<CopyTerms>) => {
      if (!isClosing.current && !isUnderWay()) setTerms((held) => ({ ...held, ...fields }));
    },
    isGood,
    /** Whether there is something to change, or copying begins, can't be said yet. */
    isFirstLoad,
    /** Why it can't be said: to begin now might replace terms that nobody sees. */
    listError: isKnown ? null : listError,
    isSaving: isPending,
    save,
    isStopping,
    stop: askToStop,
  };
}
