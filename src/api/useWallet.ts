/** The user's money as the app shows and checks it, and what the server allows to be paid in and out. */
import { useEffect } from 'react';

import { createModuleStore, useModuleStore } from '@/core/moduleStore';
import { isRecord, readNumberOrNull, readRecord } from '@/core/read';
import { onSignOut } from '@/core/session';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { parseRupeeString } from '@/market/money';

import { useSignedInRead } from './useSignedInRead';
import { walletApi, type WalletEntry } from './wallet';

const NO_WALLETS: WalletEntry[] = [];

const isGiven = (text: string | null | undefined) => text !== null && text !== undefined && text !== '';
const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0);
const ofType = (wallets: readonly WalletEntry[], type: string) =>
  wallets.find(({ walletType }) => walletType.toLowerCase() === type) ?? null;

/** What can be spent now, in rupees: the server's own figure, else all that lies in the wallets. */
export function selectWalletBuyingPower(wallets: readonly WalletEntry[]): number | null {
  if (wallets.length === 0) return null;
  const told = wallets.find(({ buyingPower }) => isGiven(buyingPower));
  return told
    ? parseRupeeString(told.buyingPower)
    : sum(wallets.map(({ balance }) => parseRupeeString(balance)));
}

/** Fantasy contests are paid from the same money. */
export const selectFantasyBuyingPower = selectWalletBuyingPower;

export function selectWalletOnHold(wallets: readonly WalletEntry[]): number | null {
  if (wallets.length === 0) return null;
  return sum(wallets.map(({ onHold, lockedBalance }) => parseRupeeString(onHold ?? lockedBalance)));
}

/** Where deposits arrive. */
export const selectDepositedWallet = (wallets: readonly WalletEntry[]) =>
  ofType(wallets, 'deposited') ?? ofType(wallets, 'cash');

export const depositedAvailableRupees = (wallet: WalletEntry | null) =>
  wallet ? parseRupeeString(wallet.balance) : null;

function selectPrimaryWallet(wallets: readonly WalletEntry[]) {
  const own = wallets.find(({ walletType }) => walletType.toLowerCase() !== 'bonus');
  return ofType(wallets, 'deposited') ?? own ?? wallets[0] ?? null;
}

export function useWallet() {
  const { data, fetching, error, refetch } = useSignedInRead(walletApi.endpoints.getWallet, undefined);
  const wallets = data?.wallets ?? NO_WALLETS;
  return {
    wallets,
    primary: selectPrimaryWallet(wallets),
    bonus: ofType(wallets, 'bonus'),
    buyingPower: selectWalletBuyingPower(wallets),
    fantasyBuyingPower: selectFantasyBuyingPower(wallets),
    onHold: selectWalletOnHold(wallets),
    loading: fetching,
    error,
    refetch,
  };
}

/** The cache forgets the wallet as soon as no screen shows it. */
const lastBalance = createModuleStore<number | null>(null);
onSignOut(() => lastBalance.set(null));

/**
 * What the headers show of the user's money: until a new figure is there, or when none can be had, the last one. Null
 * before the first, since a 0 would say that the money is gone.
 */
export function useHeaderBalance(): number | null {
  const signedIn = useAuthFetchEnabled();
  const { buyingPower } = useWallet();
  const last = useModuleStore(lastBalance);
  useEffect(() => {
    if (buyingPower !== null) lastBalance.set(buyingPower);
  }, [buyingPower]);
  return signedIn ? (buyingPower ?? last) : 0;
}

export interface PaymentsConfig {
  depositsEnabled: boolean;
  withdrawalsEnabled: boolean;
  withdrawalFeePercent: number;
  /** Null where nothing is limited, or not told. */
  withdrawalDailyLimitInr: number | null;
  withdrawalDailyCount: number | null;
  /** What is left of today's limits. */
  withdrawalAmountLeftInr: number | null;
  withdrawalCountLeft: number | null;
  cryptoDepositsEnabled: boolean;
  cryptoDisplayName: string;
}

export const DEFAULT_PAYMENTS_CONFIG: PaymentsConfig = {
  depositsEnabled: true,
  withdrawalsEnabled: true,
  withdrawalFeePercent: 0,
  withdrawalDailyLimitInr: null,
  withdrawalDailyCount: null,
  withdrawalAmountLeftInr: null,
  withdrawalCountLeft: null,
  cryptoDepositsEnabled: false,
  cryptoDisplayName: 'Crypto',
};

function readAbove(value: unknown, isEnough: (amount: number) => boolean) {
  const amount = readNumberOrNull(value);
  return amount !== null && isEnough(amount) ? amount : null;
}
const isPositive = (amount: number) => amount > 0;
const isNotNegative = (amount: number) => amount >= 0;

/** From the wallet's answer. Paying in and out stays open unless the server closes it; crypto is open only when it says so. */
export function paymentsConfigFromWallet(wallet: unknown): PaymentsConfig {
  const { payments, withdrawalUsage } = readRecord(wallet);
  if (!isRecord(payments)) return DEFAULT_PAYMENTS_CONFIG;
  const left = readRecord(withdrawalUsage);
  const cryptoName = typeof payments.cryptoDisplayName === 'string' ? payments.cryptoDisplayName.trim() : '';
  return {
    depositsEnabled: payments.depositsEnabled !== false,
    withdrawalsEnabled: payments.withdrawalsEnabled !== false,
    withdrawalFeePercent: Math.min(100, readAbove(payments.withdrawalFeePercent, isPositive) ?? 0),
    withdrawalDailyLimitInr: readAbove(payments.withdrawalDailyLimitInr, isPositive),
    withdrawalDailyCount: readAbove(payments.withdrawalDailyCount, isPositive),
    withdrawalAmountLeftInr: readAbove(left.amountLeftInr, isNotNegative),
    withdrawalCountLeft: readAbove(left.countLeft, isNotNegative),
    cryptoDepositsEnabled: payments.cryptoDepositsEnabled === true,
    cryptoDisplayName: cryptoName || DEFAULT_PAYMENTS_CONFIG.cryptoDisplayName,
  };
}

export function usePaymentsConfig(): PaymentsConfig {
  return paymentsConfigFromWallet(useSignedInRead(walletApi.endpoints.getWallet, undefined).data);
}
