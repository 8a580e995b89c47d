/*
 * Holds the state of the form for deposits and withdrawals and starts the hosted checkout from it.
 * The amount is kept as raw text, and each render derives payAmount and amountMinor from it;
 * amountMinor feeds useCouponChoice, which can write a new amount back. A press on pay first
 * resolves the coupon or checks the withdrawal, then starts the checkout. A failure goes to
 * showFailure, which turns it into a message, a contact prompt or a dropped coupon.
 */
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { usePortfolioDashboard } from '@/api/usePortfolioDashboard';
import { useSignedInRead } from '@/api/useSignedInRead';
import { depositedAvailableRupees, paymentsConfigFromWallet, selectDepositedWallet } from '@/api/useWallet';
import { walletApi } from '@/api/wallet';
import { getErrorMessage } from '@/core/errors';
import { useMaintenanceGate } from '@/core/maintenanceGate';
import { store } from '@/core/store';
import { useWithdrawalMissingContact } from '@/core/store/auth';
import type { WalletSheetSource } from '@/core/store/ui';
import { formatGrouped, formatMinorToRupees, parseRupeeString, rupeesToMinor } from '@/market/money';
import { lockWhile } from '@/ui/inputs/formLock';
import { useTerms } from '@/ui/sheets/terms';
import { useStillHere } from '@/ui/useStillHere';

import { formatPayAmount, type PayDirection, sanitizePayAmount } from '../pay/payAmount';
import { type MissingContact, readPayRefusal } from '../pay/payRefusal';
import { CRYPTO_PROVIDER, PaySessionError } from '../pay/paySession';
import { giveUpCheckout, startHostedCheckout } from '../pay/startHostedCheckout';
import {
  AMOUNT_LENGTH,
  DEFAULT_ADD_AMOUNT,
  DEFAULT_WITHDRAW_AMOUNT,
  isTrc20Address,
  WITHDRAWAL_MINIMUM_MINOR,
} from './payAmounts';
import { useCouponChoice } from './useCouponChoice';

/** "upi" also stands for the bank that a withdrawal goes to. */
export type PayMethod = 'upi' | 'crypto';

interface Options {
  direction: PayDirection;
  /**
   * Passed on to the checkout for withdrawals only.
   */
  source: WalletSheetSource;
  /** The payment page takes over. */
  onHandoff: () => void;
}

const { getWallet } = walletApi.endpoints;

/** What can be withdrawn, in rupees; null while not known. */
function useWinnings(isWithdrawal: boolean) {
  // A deposit has no use for the winnings, so the dashboard is enabled for withdrawals alone.
  const query = { enabled: isWithdrawal, refetchOnMount: false };
  const { earnings, loading, refetch } = usePortfolioDashboard(query);
  const text = earnings?.cashFlow.availableWinnings ?? null;
  const winnings = text === null ? null : parseRupeeString(text);
  // Reading again with a figure already at hand doesn't count as a first load, so the form isn't
  // held back by a refresh.
  return { winnings, isFirstLoad: loading && winnings === null, refetch };
}

/** The sheet's form: its fields, what is wrong with them, and the way to the payment page. */
export function usePayForm({ direction, source, onHandoff }: Options) {
  const { t } = useTranslation();
  const isDeposit = direction === 'payin';
  // A withdrawal asks for the wallet anew on mount, while a deposit may start from what is cached.
  const wallet = useSignedInRead(getWallet, undefined, { refetchOnMountOrArgChange: !isDeposit });
  const config = paymentsConfigFromWallet(wallet.data);
  const terms = useTerms(wallet);
  const { winnings, isFirstLoad, refetch: refetchWinnings } = useWinnings(!isDeposit);
  const missingContact = useWithdrawalMissingContact();

  const [rawAmount, setRawAmount] = useState(
    String(isDeposit ? DEFAULT_ADD_AMOUNT : DEFAULT_WITHDRAW_AMOUNT),
  );
  const [chosenMethod, setMethod] = useState<PayMethod>('upi');
  const [cryptoAddress, setCryptoAddress] = useState('');
  const [error, setError] = useState<string | null>(null);
  const [contactPrompt, setContactPrompt] = useState<MissingContact | null>(null);
  const [paying, setPaying] = useState(false);
  /** Known before the next drawing: a second tap comes sooner. */
  const isPaying = useRef(false);
  useStillHere(() => isPaying.current && giveUpCheckout());

  const inMaintenance = useMaintenanceGate().active;
  const [wasInMaintenance, setWasInMaintenance] = useState(inMaintenance);
  // State set while rendering makes React render again at once, before anything is shown. The
  // comparison stops it after one extra pass. Only the end of the maintenance clears the error,
  // not its start.
  if (inMaintenance !== wasInMaintenance) {
    setWasInMaintenance(inMaintenance);
    if (!inMaintenance) setError(null); // it told of the maintenance, which is over
  }

  const payAmount = formatPayAmount(rawAmount);
  // 0 stands for an amount that can't be read, which is what the coupon hook expects. Checks that
  // must tell the two apart look at payAmount for null instead.
  const amountMinor = payAmount === null ? 0 : rupeesToMinor(Number(payAmount));
  // The choice itself is kept when crypto is turned off, so it counts again if the config turns it
  // back on.
  const method = config.cryptoDepositsEnabled ? chosenMethod : 'upi';
  const isCrypto = method === 'crypto';

  /** Any change of the form ends the message of the last try. */
  const changing =
    <T>(set: (value: T) => void) =>
    (value: T) => {
      set(value);
      setError(null);
    };
  const changeAmount = changing(setRawAmount);
  const coupon = useCouponChoice({
    isDeposit,
    amountMinor,
    isSending: paying,
    // The coupon hook speaks in paise and the field in rupees: 50,000 becomes "500". Going through
    // changeAmount also clears the last error.
    onAmount: (minor) => changeAmount(String(minor / 100)),
  });

  const minimum = formatMinorToRupees(WITHDRAWAL_MINIMUM_MINOR);
  const tooLittle = () => {
    if (isDeposit) return null;
    // The balance comes first, since no amount would help while it is under the minimum. Winnings
    // of ₹999 are 99,900 paise, below 100,000, so the form is stopped whatever is typed; unknown
    // winnings don't stop it here.
    if (winnings !== null && rupeesToMinor(winnings) < WITHDRAWAL_MINIMUM_MINOR)
      return t('wallet.withdrawalBelowMinimumBalance', { minimum });
    if (payAmount !== null && amountMinor < WITHDRAWAL_MINIMUM_MINOR)
      return t('wallet.withdrawalBelowMinimumAmount', { minimum });
    return null;
  };
  // Worked out at each render rather than stored, so it goes away by itself once the amount is
  // right. It is shown in place of error and disables the form.
  const minimumMessage = tooLittle();

  /** False when a withdrawal can't go out as the form stands; the form then says why. */
  const checkWithdrawal = () => {
    // The first check that fails is the only one told, so the order decides what the user hears
    // first. Null amounts and null winnings must be ruled out before the comparison below, where
    // Number(null) would pass as 0.
    if (isCrypto && !isTrc20Address(cryptoAddress)) {
      setError(t('wallet.cryptoAddressInvalid'));
    } else if (missingContact) {
      setContactPrompt(missingContact);
    } else if (payAmount === null) {
      setError(t('wallet.enterAmount'));
    } else if (winnings === null) {
      setError(t('common.somethingWentWrong'));
      void refetchWinnings(); // for the next press
    } else if (Number(payAmount) > winnings) {
      setError(t('wallet.insufficientWithdrawableBalance'));
    } else {
      return true;
    }
    return false;
  };

  /** The day's limit that is used up, if one is: then no waiting helps. It may have been another phone that did. */
  const readLimitInTheWay = async () => {
    // Forced, because the cached wallet may be older than a withdrawal made elsewhere; without a
    // subscription, this single read doesn't keep the cache entry in use.
    const anew = getWallet.initiate(undefined, { forceRefetch: true, subscribe: false });
    const { data } = await store.dispatch(anew);
    const { withdrawalCountLeft: count, withdrawalAmountLeftInr: amount } = paymentsConfigFromWallet(data);
    if (count === 0) return t('wallet.withdrawalLeftCount', { count });
    // With ₹2,000 left, 2,500 is too much but 2,000 still fits. A null amount counts as no known
    // limit.
    const isTooMuch = amount !== null && Number(payAmount) > amount;
    return isTooMuch ? t('wallet.withdrawalLeftAmount', { amount: formatGrouped(amount) }) : null;
  };

  const showFailure = (failure: unknown, autoCoupon: string | undefined) => {
    // Any other failure leaves status and message undefined, so it passes by the coupon and 429
    // branches.
    const { status, message } =
      failure instanceof PaySessionError ? failure : ({} as Partial<PaySessionError>);
    const { contact, text } = readPayRefusal(failure);
    // Only a coupon that was applied by itself is dropped here. For one that the user chose,
    // autoCoupon is undefined and the refusal is told like any other.
    if (autoCoupon && status === 400 && /coupon/i.test(message ?? '')) {
      coupon.drop(autoCoupon);
      setError(t('wallet.couponAutoRemoved'));
    } else if (contact) {
      setContactPrompt(contact);
    } else if (text) {
      setError(t(text));
    } else if (status === 429) {
      const told = t('wallet.tooManyAttempts');
      setError(told);
      if (isDeposit) return;
      // The first message shows at once and is replaced only if it still stands when the wallet
      // arrives. If the user has changed the form or pressed again meanwhile, that newer state is
      // kept.
      void readLimitInTheWay().then((limit) => setError((now) => (now === told ? (limit ?? told) : now)));
    } else {
      setError(getErrorMessage(failure));
    }
  };

  /** Nothing here waits before the checkout starts: a browser lets only the press itself open a window. */
  const pay = async () => {
    // No await comes between this check and the raising of the flag, so two quick presses can't
    // both get through. A form that is refused returns before the flag is raised and can be
    // pressed again at once.
    if (isPaying.current) return;
    // resolve gives null when the field holds what can be no code, and has then marked the field
    // itself. Crypto deposits and withdrawals go out without a coupon.
    const chosen = isDeposit && !isCrypto ? coupon.resolve() : { code: undefined, isAuto: false };
    if (!chosen || (!isDeposit && !checkWithdrawal())) return;

    isPaying.current = true;
    setPaying(true);
    setError(null);
    try {
      await startHostedCheckout({
        rawAmount,
        direction,
        balanceBefore: depositedAvailableRupees(selectDepositedWallet(wallet.data?.wallets ?? [])),
        source: isDeposit ? undefined : source,
        couponCode: chosen.code,
        provider: isCrypto ? CRYPTO_PROVIDER : undefined,
        cryptoAddress: isCrypto && !isDeposit ? cryptoAddress : undefined,
        onHandoff,
      });
    } catch (failure) {
      // The code is handed on only if it was applied by itself, which is what lets showFailure
      // drop it.
      showFailure(failure, chosen.isAuto ? chosen.code : undefined);
    } finally {
      // Runs after success and failure alike; a flag left raised would block every later press.
      isPaying.current = false;
      setPaying(false);
    }
  };

  // Built from the paying state, and put around the setters of amount, method and address, so that
  // the fields keep what the checkout went out with.
  const lock = lockWhile(paying);
  return {
    config,
    terms,
    winnings,
    minimum,
    isDeposit,
    isCrypto,
    rawAmount,
    payAmount,
    amountMinor,
    onAmount: lock((typed: string) =>
      changeAmount(sanitizePayAmount(typed, direction).slice(0, AMOUNT_LENGTH)),
    ),
    method,
    onMethod: lock(changing(setMethod)),
    cryptoAddress,
    onCryptoAddress: lock((text: string) => changing(setCryptoAddress)(text.trim())),
    coupon: isDeposit && !isCrypto ? coupon.field : null,
    message: minimumMessage ?? error,
    disabled: minimumMessage !== null,
    paying,
    /** Nothing can be agreed to yet. */
    isReading: isDeposit ? !isCrypto && coupon.isWaiting : !terms.isKnown || isFirstLoad,
    pay,
    contactPrompt,
    closeContactPrompt: () => setContactPrompt(null),
  };
}

export type PayForm = ReturnType<typeof usePayForm>;
