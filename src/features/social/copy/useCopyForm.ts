import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { trackAppEvent } from '@/api/analytics';
import type { CopySubscription } from '@/api/copy';
import { useCopySubscriptions, useUpsertCopySubscription } from '@/api/useCopyTrading';
import { usePublicProfile } from '@/api/usePublicProfiles';
import { ApiError, getErrorMessage } from '@/core/errors';
import { lockWhile } from '@/ui/inputs/formLock';
import { useFormToast } from '@/ui/inputs/useFormFailure';
import { useTerms } from '@/ui/sheets/terms';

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

/** A trader may have gone private, or altogether. Whoever copies them can change that all the same. */
const isHidden = (error: Error | null) => error instanceof ApiError && [403, 404].includes(error.status);

/** They may have been changed on another phone since the page below was opened, and to save replaces them all. */
const ASK_AGAIN = { refetchOnMountOrArgChange: true };

/** The terms on which a trader is copied: those that the servers have, as the user changes them. */
export function useCopyForm(leaderUserNo: string, onDone: () => void) {
  const { t } = useTranslation();
  const toast = useFormToast(t('copy.title'));
  const list = useCopySubscriptions(ASK_AGAIN);
  const leader = usePublicProfile({ userNo: leaderUserNo }, ASK_AGAIN);
  const subscription = list.byLeader.get(leaderUserNo);
  const isFeeHidden = subscription !== undefined && isHidden(leader.error);
  const { isKnown, failure, retry } = useTerms(list, ...(isFeeHidden ? [] : [leader]));
  const { mutateOnce, isPending } = useUpsertCopySubscription(leaderUserNo);
  /** The sheet slides away, and a tap on Save would begin anew what has just been stopped. */
  const isClosing = useRef(false);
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
    if (!isGood || !isKnown || isClosing.current) return;
    const saving = mutateOnce({
      leaderUserNo,
      mirrorBps: mirror.value,
      maxNotionalMinor: cap.value,
      eventTypes: [...eventTypes],
      enabled,
    });
    if (!saving) return;
    try {
      await saving;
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
    /** The trader as they are now. */
    profile: isFeeHidden ? null : leader.profile,
    change: lockWhile(isPending)((fields: Partial<CopyTerms>) =>
      setTerms((held) => ({ ...held, ...fields })),
    ),
    isGood,
    /**
     * For which fee, and whether there is something to change or copying begins: to save before that is known might
     * begin anew what was ended on another phone, or replace terms that nobody sees.
     */
    isKnown,
    failure,
    retry,
    isSaving: isPending,
    save,
    isStopping,
    stop: askToStop,
  };
}
