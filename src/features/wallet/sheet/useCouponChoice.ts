import { useEffect, useState } from 'react';

import { type DepositCoupon, lookupDepositCoupon } from '@/api/coupons';
import { useStableCallback } from '@/core/useStableCallback';
import { lockWhile } from '@/ui/inputs/formLock';

import {
  couponForDeposit,
  depositOutsideCouponRange,
  pickAutoCoupon,
  sanitizeCouponDraft,
} from './depositCoupons';
import { useDepositCoupons } from './useDepositCoupons';

interface Choice {
  /** From the user's first own choice on, no offer is applied by itself. */
  touched: boolean;
  draft: string;
  /** The code that the user applied or picked. */
  code: string | null;
  /** A coupon that isn't among the offers, found by its code. */
  typed: DepositCoupon | null;
  isInvalid: boolean;
  /** The search under way for the draft; any other choice ends it. */
  search?: object;
}

const NOTHING: Choice = { touched: false, draft: '', code: null, typed: null, isInvalid: false };
const NONE: Choice = { ...NOTHING, touched: true };

const SETTLE_MS = 300;

/** The amount once the user has stopped typing, so that offers don't jump about meanwhile. */
function useSettledAmount(amountMinor: number) {
  const [settled, setSettled] = useState(amountMinor);
  useEffect(() => {
    if (amountMinor === settled) return undefined;
    const timer = setTimeout(() => setSettled(amountMinor), SETTLE_MS);
    return () => clearTimeout(timer);
  }, [amountMinor, settled]);
  return [settled, setSettled] as const;
}

const PATIENCE_MS = 8000;

function useIsPatient() {
  const [isPatient, setIsPatient] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setIsPatient(false), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  return isPatient;
}

interface Options {
  /** Withdrawals have none. */
  isDeposit: boolean;
  /** The amount on screen, 0 while it is none. */
  amountMinor: number;
  /** The deposit is on its way: what is to be seen stays what it went out with. */
  isSending: boolean;
  onAmount: (amountMinor: number) => void;
}

/** The coupon of a deposit: the best offer for its amount, until the user chooses another or none. */
export function useCouponChoice({ isDeposit, amountMinor, isSending, onAmount }: Options) {
  const offers = useDepositCoupons(isDeposit);
  const isPatient = useIsPatient();
  const lock = lockWhile(isSending);
  const [refused, setRefused] = useState<readonly string[]>([]);
  const [choice, setChoice] = useState(NOTHING);
  const [rankAmountMinor, setRankAmountMinor] = useSettledAmount(amountMinor);
  const { touched, typed } = choice;

  const coupons = offers.coupons.filter(({ code }) => !refused.includes(code));
  const pickFor = (amount: number) => {
    const pick = !touched && !offers.loading ? pickAutoCoupon(coupons, amount) : null;
    return pick && !depositOutsideCouponRange(pick, amountMinor) ? pick : null;
  };
  const [sentAuto, setSentAuto] = useState<DepositCoupon | null>(null);
  const auto = isSending && !touched ? sentAuto : pickFor(rankAmountMinor);
  const applied = choice.code ?? auto?.code ?? null;
  const draft = touched ? choice.draft : (auto?.code ?? '');

  const find = (code: string | null) =>
    coupons.find((coupon) => coupon.code === code) ?? (typed?.code === code ? typed : null);
  const isOutside = (coupon: DepositCoupon | null) =>
    coupon !== null && depositOutsideCouponRange(coupon, amountMinor);

  const onFound = useStableCallback(
    lock((search: object, coupon: DepositCoupon | null) => {
      if (choice.search !== search) return; // the user has chosen otherwise since
      // One for other amounts is kept, so that the field can say for which.
      const code = coupon && !isOutside(coupon) ? coupon.code : null;
      const draft = coupon?.code ?? choice.draft;
      setChoice({ ...choice, draft, code, typed: coupon, isInvalid: coupon === null, search: undefined });
    }),
  );

  const apply = () => {
    const wanted = couponForDeposit(draft, applied);
    const code = wanted.ok ? wanted.code : null;
    const offer = coupons.find((coupon) => coupon.code === code);
    if (code === null) {
      setChoice({ ...choice, isInvalid: true });
    } else if (!offer) {
      const search = {};
      setChoice({ ...choice, isInvalid: false, search });
      void lookupDepositCoupon(code)
        .catch(() => null)
        .then((coupon) => onFound(search, coupon));
    } else if (!isOutside(offer)) {
      setChoice({ ...choice, code, typed: null, isInvalid: false });
    }
  };

  const select = (code: string) => {
    const coupon = find(code);
    if (isOutside(coupon)) return;
    if (code === applied) setChoice(NONE);
    else setChoice({ ...NONE, draft: code, code, typed: coupon === typed ? typed : null });
  };

  const write = (text: string) => {
    const next = sanitizeCouponDraft(text);
    setChoice(next === applied ? { ...NONE, draft: next, code: next, typed } : { ...NONE, draft: next });
  };

  return {
    field: {
      draft,
      applied,
      isInvalid: choice.isInvalid && !auto,
      coupons,
      typed,
      amountMinor,
      rankAmountMinor,
      autoApplied: auto !== null,
      onDraft: lock(write),
      onApply: lock(apply),
      onSelect: lock(select),
      onRemove: lock(() => setChoice(NONE)),
      onUpsell: lock((code: string, targetMinor: number) => {
        onAmount(targetMinor);
        setRankAmountMinor(targetMinor);
        setChoice({ ...NONE, draft: code, code });
      }),
    },
    /** The offers may still come. A deposit doesn't wait for them long. */
    isWaiting: offers.loading && isPatient,
    /** What goes out with the deposit; null when the field holds what can be no code. */
    resolve: (): { code?: string; isAuto: boolean } | null => {
      if (!touched) {
        const pick = pickFor(amountMinor);
        setSentAuto(pick);
        return { code: pick?.code, isAuto: true };
      }
      const wanted = couponForDeposit(choice.draft, choice.code);
      if (!wanted.ok) {
        setChoice({ ...choice, isInvalid: true });
        return null;
      }
      const { code } = wanted;
      return { code: code === null || isOutside(find(code)) ? undefined : code, isAuto: false };
    },
    /** An offer that the server no longer gives. */
    drop: (code: string) => {
      setRefused((codes) => [...codes, code]);
      void offers.refetch();
    },
  };
}
