/** What each movement of the money is called, and why it happened. */
import type { ActivityItem } from '@/api/portfolio';
import { readAmountOrNull, readRecord, readText, type UnknownRecord } from '@/core/read';
import { i18n } from '@/i18n';
import type { TextKey } from '@/i18n/types';
import { YES_NO } from '@/i18n/yesNo';
import { complementSharePrice, formatMinorToRupees, formatSharePrice, round2 } from '@/market/money';

/**
 * The mapper spreads these words into the row, so every path below has to give a title, a reason
 * and a tag.
 */
export interface TransactionCopy {
  title: string;
  /**
   * Set for a settlement's fee and for the better price of an order refund.
   */
  subtitle?: string;
  /**
   * Set for the two kinds of voided trades, and undefined there when there is nothing to add.
   */
  detail?: string;
  /** A full sentence. */
  reason: string;
  /** One or two words. */
  tag: string;
}

type TxType = string | null | undefined;
type Meta = UnknownRecord | null | undefined;

/**
 * Looks the words up at the moment of the call, in the language then shown. That is why the tables
 * below hold keys and functions: finished texts would stay in the language in which the module was
 * loaded.
 */
const copyOf = (title: TextKey, reason: TextKey, tag: TextKey): TransactionCopy => ({
  title: i18n.t(title),
  reason: i18n.t(reason),
  tag: i18n.t(tag),
});

/**
 * This table both recognises a contest movement and words it. A type added here also becomes the
 * kind 'fantasy' and keeps its trade debits visible in the list. Keys must be in capitals, because
 * lookups are made in capitals.
 */
const FANTASY = new Map<string, [title: TextKey, reason: TextKey]>([
  ['FANTASY_ENTRY', ['activity.fantasyEntry', 'activity.reasonFantasyEntry']],
  ['FANTASY_PRIZE', ['activity.fantasyPrize', 'activity.reasonFantasyPrize']],
  ['FANTASY_REFUND', ['activity.fantasyRefund', 'activity.reasonFantasyRefund']],
  ['FANTASY_TOPUP', ['activity.fantasyTopup', 'activity.reasonFantasyTopup']],
  [
    'FANTASY_LEADERBOARD_PRIZE',
    ['activity.fantasyLeaderboardPrize', 'activity.reasonFantasyLeaderboardPrize'],
  ],
]);

/**
 * Makes the comparison blind to case, so 'affiliate_deposit_bonus' matches too. A missing type
 * becomes an empty text, which equals none of the known types.
 */
const inCapitals = (txType: TxType) => txType?.toUpperCase() ?? '';

export const isFantasyTxType = (txType: TxType) => FANTASY.has(inCapitals(txType));

/**
 * walletHistoryCopyFromActivity asks isFantasyTxType first, so from there the type is always
 * found. The top-up words are for a direct call with some other type.
 */
export function fantasyHistoryCopy(txType: TxType): TransactionCopy {
  const [title, reason] = FANTASY.get(inCapitals(txType)) ?? [
    'activity.fantasyTopup',
    'activity.reasonFantasyTopup',
  ];
  return copyOf(title, reason, 'activity.tagFantasy');
}

/**
 * The ledger type counts whatever the category says: a BONUS_PRINCIPAL_RETURN filed under
 * 'deposit' is used bonus, not money added. The row's kind is decided with the same check, so kind
 * and words agree.
 */
export const isUsedBonus = ({ category, ref }: ActivityItem) =>
  category === 'bonus_expiry' || ['BONUS_EXPIRY', 'BONUS_PRINCIPAL_RETURN'].includes(inCapitals(ref.txType));

export const usedBonusExpiredCopy = () =>
  copyOf('activity.usedBonusExpired', 'activity.reasonUsedBonusExpired', 'activity.tagBonusExpired');

/** Null for a movement that has nothing to do with affiliate earnings. */
export function affiliateTransferCopy(txType: TxType, meta: Meta): TransactionCopy | null {
  const type = inCapitals(txType);
  if (type === 'AFFILIATE_TRANSFER_IN') {
    return copyOf('activity.affiliateTransfer', 'activity.reasonAffiliateTransfer', 'activity.tagCashIn');
  }
  // Null tells the caller to go on to the checks that follow.
  if (type !== 'AFFILIATE_DEPOSIT_BONUS') return null;
  const copy = copyOf(
    'activity.affiliateTransferBonusPlain',
    'activity.reasonAffiliateTransferBonus',
    'activity.tagBonus',
  );
  // Basis points, a hundred to the percent: 250 gives 2.5. When the rate is missing, unreadable or
  // not above zero, the plain title without a figure stays.
  const bps = aboveZero(meta?.bonusBps);
  return bps === null
    ? copy
    : { ...copy, title: i18n.t('activity.affiliateTransferBonus', { percent: bps / 100 }) };
}

/** `reason` is that of whoever moved the money by hand. */
export function walletAdjustmentCopy(isCredit: boolean, reason?: unknown): TransactionCopy {
  const copy = isCredit
    ? copyOf('activity.manualCredit', 'activity.reasonManualCredit', 'activity.tagAdjustment')
    : copyOf('activity.manualDeduction', 'activity.reasonManualDeduction', 'activity.tagAdjustment');
  // A reason that is blank after trimming, or no text at all, gives way to the standard sentence;
  // ' Paid twice ' becomes 'Paid twice'.
  return { ...copy, reason: (typeof reason === 'string' && reason.trim()) || copy.reason };
}

/** Whose money came back from a voided market: bonus money is named, and so is a sum of several fills. */
export function voidWalletDetail(meta: Meta): string | undefined {
  const { walletType, fillCount } = readRecord(meta);
  // An absent or unreadable count is treated like zero, and a count is only told from two fills
  // on. Bonus money with 3 fills reads 'Bonus wallet · 3 fills', with one fill just the wallet.
  // Paid-in money with one fill gives no detail.
  const count = aboveZero(fillCount) ?? 0;
  if (walletType === 'deposited') return count > 1 ? i18n.t('activity.fillsOnly', { count }) : undefined;
  if (walletType !== 'bonus') return undefined;
  const wallet = i18n.t('activity.walletBonus');
  return count > 1 ? i18n.t('activity.voidFills', { wallet, count }) : wallet;
}

/**
 * Null stands for missing, unreadable, zero and negative values alike. Callers can therefore
 * divide by the result, or choose a wording without a figure, after a single check.
 */
function aboveZero(value: unknown): number | null {
  const amount = readAmountOrNull(value);
  return amount !== null && amount > 0 ? amount : null;
}

/**
 * What the wording functions need from an item, prepared once by readMovement so that they all
 * judge the same cleaned label and the same amount.
 */
interface Movement {
  item: ActivityItem;
  meta: UnknownRecord;
  /** The server's own words, without the amount that the row shows anyway. */
  label: string;
  /**
   * Tests the cleaned label, not the one the server sent.
   */
  says: (words: RegExp) => boolean;
  /**
   * The market's title, else its number, else an empty text, which callers take as no market to
   * name.
   */
  market: string;
  /** Rupees; not a number where the server sent none. */
  amount: number;
  /**
   * Zero counts as a credit; a missing amount does not.
   */
  isCredit: boolean;
}

function readMovement(item: ActivityItem): Movement {
  // 'Order cancelled · ₹1,250.50' becomes 'Order cancelled'. A label that was nothing but an
  // amount ends up empty, so callers need a fallback.
  const label = item.label.replace(/\s*·\s*₹[\d,.]+/g, '').trim();
  // Not zero, because settlementCopy reads zero as a market without payout. NaN equals nothing, so
  // an item without an amount doesn't fall into that case.
  const amount = readAmountOrNull(item.amount) ?? Number.NaN;
  return {
    item,
    meta: readRecord(item.meta),
    label,
    says: (words) => words.test(label),
    market: item.ref.marketTitle?.trim() || item.ref.marketNo?.trim() || '',
    amount,
    isCredit: amount >= 0,
  };
}

/**
 * Order matters: the ledger type is more exact than the category, so it is asked first. A
 * FANTASY_PRIZE filed under 'trade' must be called a prize, and an affiliate transfer filed as a
 * deposit must not read as money added. Only what none of the special checks claim is worded by
 * its category.
 */
export function walletHistoryCopyFromActivity(item: ActivityItem): TransactionCopy {
  const { category, meta, ref } = item;
  if (isFantasyTxType(ref.txType)) return fantasyHistoryCopy(ref.txType);
  if (isUsedBonus(item)) return usedBonusExpiredCopy();
  const affiliate = affiliateTransferCopy(ref.txType, meta);
  if (affiliate) return affiliate;
  const movement = readMovement(item);
  if (category === 'wallet_adjustment') return walletAdjustmentCopy(movement.isCredit, meta?.reason);
  if (isCopyCommission(item)) return copyCommissionCopy(movement);
  return (BY_CATEGORY.get(category) ?? otherCopy)(movement);
}

/**
 * The label is searched too, so a commission filed under another category is still found. The
 * row's kind uses this same check.
 */
export const isCopyCommission = ({ category, label, ref }: ActivityItem) =>
  category === 'copy' || ref.txType === 'COPY_COMMISSION' || /copy commission/i.test(label);

/**
 * A Map finds only the categories listed here. On a plain object the category 'constructor' would
 * find an inherited function; here it goes on to otherCopy. Short entries are functions so that
 * their words are looked up per row, in the current language.
 */
const BY_CATEGORY = new Map<string, (movement: Movement) => TransactionCopy>([
  ['trade', tradeCopy],
  ['profit_payout', profitPayoutCopy],
  [
    'profit_void_reversal',
    () => copyOf('activity.heldProfitReturned', 'activity.reasonHeldProfitReturned', 'activity.tagVoided'),
  ],
  [
    'trade_void_reversal',
    ({ meta }) => ({
      ...copyOf('activity.saleReversed', 'activity.reasonSaleReversed', 'activity.tagVoided'),
      detail: voidWalletDetail(meta),
    }),
  ],
  [
    'trade_void_refund',
    ({ meta }) => ({
      ...copyOf('activity.purchaseRefunded', 'activity.reasonPurchaseRefunded', 'activity.tagVoided'),
      detail: voidWalletDetail(meta),
    }),
  ],
  ['settlement', settlementCopy],
  ['deposit', () => copyOf('activity.addedMoney', 'activity.reasonDeposit', 'activity.tagCashIn')],
  ['withdraw', withdrawCopy],
  ['referral', referralCopy],
  ['order_lock', () => copyOf('activity.purchaseShares', 'activity.reasonOrderLock', 'activity.tagPurchase')],
  ['order_refund', orderRefundCopy],
  [
    'order_unlock',
    ({ meta }) =>
      meta.reason === 'stp_cancelled'
        ? copyOf('activity.selfTradeBlocked', 'activity.reasonSelfTrade', 'activity.tagSelfTrade')
        : copyOf('activity.cancelShares', 'activity.reasonCancelShares', 'activity.tagCancelled'),
  ],
]);

function copyCommissionCopy({ market }: Movement): TransactionCopy {
  const copy = copyOf(
    'activity.copyTradeCommission',
    'activity.reasonCopyCommission',
    'activity.tagCopyTrading',
  );
  return market ? { ...copy, reason: i18n.t('activity.reasonCopyCommissionInMarket', { market }) } : copy;
}

/**
 * The label decides between purchase and sale, and purchase words are tried first. What is neither
 * is named by its sign alone.
 */
function tradeCopy(movement: Movement): TransactionCopy {
  const { says, isCredit, market, label } = movement;
  if (says(/bought|buy/i)) {
    // A purchase takes money out, so one that brings money in is told as a refund.
    return isCredit
      ? copyOf('activity.tradeRefund', 'activity.reasonTradeRefund', 'activity.tagMarketTrade')
      : boughtSharesCopy(movement);
  }
  if (says(/sold|sell/i)) {
    const copy = copyOf(
      'activity.amountReleased',
      'activity.reasonAmountReleased',
      'activity.tagMarketTrade',
    );
    return market ? { ...copy, reason: i18n.t('activity.reasonAmountReleasedInMarket', { market }) } : copy;
  }
  const title = isCredit ? 'activity.tradeCredit' : 'activity.tradeDebit';
  const copy = copyOf(title, 'activity.reasonPredictionTrade', 'activity.tagMarketTrade');
  // The market is named if known; otherwise the server's words explain the row. A credit labelled
  // 'Order cancelled · ₹1,250.50' gets the title 'Trade credit' and the reason 'Order cancelled'.
  const reason = market ? i18n.t('activity.reasonTradeInMarket', { market }) : label || copy.reason;
  return { ...copy, reason };
}

/**
 * Null rather than zero when there is no price, so that callers leave the price out instead of
 * showing ₹0.
 */
function matchedPrice(meta: UnknownRecord): number | null {
  const price = aboveZero(meta.matchedPrice);
  return price === null ? null : round2(price);
}

function boughtSharesCopy({ meta, amount }: Movement): TransactionCopy {
  const shares = aboveZero(meta.matchedShares);
  // The price comes from what was really paid: −13 for 2 shares gives 6.5. Without a usable count
  // there is nothing to divide by, and without an amount nothing to divide, so the price that the
  // server matched is taken next.
  const paid = shares === null || Number.isNaN(amount) ? null : round2(Math.abs(amount) / shares);
  const price = paid ?? matchedPrice(meta);
  // The tag tells the other side's price, which makes 10 together with this one: 6.5 is matched
  // with 3.5, and 6.2 with 3.8. When neither source gives a price, title and tag do without it.
  return {
    title: boughtSharesTitle(meta, price),
    reason: i18n.t('activity.reasonReservedConverted'),
    tag:
      price === null
        ? i18n.t('activity.heldFundsMatched')
        : i18n.t('activity.heldFundsMatchedWith', { price: formatSharePrice(complementSharePrice(price)) }),
  };
}

function boughtSharesTitle(meta: UnknownRecord, atPrice: number | null): string {
  const shares = readText(meta.matchedShares);
  const key = (readText(meta.side) || readText(meta.outcomeKey)).toLowerCase();
  // Only yes and no are named; any other outcome leaves the side out. The word is the English one
  // in every language of the app.
  const side = key === 'yes' || key === 'no' ? YES_NO.en[key] : null;
  const price = atPrice === null ? null : formatSharePrice(atPrice);
  // Without a count the side isn't told even when it is known, as the texts for this case have no
  // place for it.
  if (!shares) {
    return price === null
      ? i18n.t('activity.boughtSharesNoCount')
      : i18n.t('activity.boughtSharesNoCountAtPrice', { price });
  }
  if (side) {
    return price === null
      ? i18n.t('activity.boughtSharesSide', { shares, side })
      : i18n.t('activity.boughtSharesSideAtPrice', { shares, side, price });
  }
  return price === null
    ? i18n.t('activity.boughtShares', { shares })
    : i18n.t('activity.boughtSharesAtPrice', { shares, price });
}

function profitPayoutCopy({ market }: Movement): TransactionCopy {
  const copy = copyOf('activity.profitPayout', 'activity.reasonProfitPayout', 'activity.tagSettlement');
  return market ? { ...copy, reason: i18n.t('activity.reasonProfitPayoutInMarket', { market }) } : copy;
}

function settlementCopy({ item, meta, says, amount, market }: Movement): TransactionCopy {
  // Comes before the check for zero, so a refund is called one whatever its amount.
  if (says(/refund/i) || item.ref.txType === 'SETTLEMENT_REFUND') {
    const copy = copyOf('activity.marketRefunded', 'activity.reasonVoidedGeneric', 'activity.tagRefund');
    return market ? { ...copy, reason: i18n.t('activity.reasonMarketVoided', { market }) } : copy;
  }
  // The history list leaves out settlements of zero, but an item that is mapped on its own still
  // gets these words.
  if (amount === 0) {
    return copyOf('activity.noPayoutExited', 'activity.reasonMarketNoPayout', 'activity.tagSettlement');
  }
  // Null without a fee above zero, and the sentences then don't mention one. 500 becomes ₹5, and a
  // gross of 12,345,678 becomes ₹1,23,456.78.
  const fee = rupeesOf(meta.commissionMinor);
  const gross = rupeesOf(meta.grossAmountMinor);
  const generic = fee ? 'activity.reasonWinningsWithFee' : 'activity.reasonWinnings';
  const inMarket = fee ? 'activity.reasonWonWithFee' : 'activity.reasonWon';
  const copy = copyOf('activity.marketPayout', generic, 'activity.tagSettlement');
  // Changing the copy in place harms nothing else, because copyOf builds a new object on each
  // call.
  if (market) copy.reason = i18n.t(inMarket, { market });
  if (fee) {
    // The gross amount is shown only beside a fee; without one the row has no subtitle.
    copy.subtitle = gross
      ? i18n.t('activity.feeAndGross', { fee, gross })
      : i18n.t('activity.feeOnly', { fee });
  }
  return copy;
}

function rupeesOf(minor: unknown): string | null {
  const amount = aboveZero(minor);
  return amount === null ? null : `₹${formatMinorToRupees(amount)}`;
}

/**
 * Money on hold is still pending and a release brings it back, so both differ from the finished
 * withdrawal. Any other type, or none, is told as money withdrawn.
 */
function withdrawCopy({ item }: Movement): TransactionCopy {
  switch (item.ref.txType) {
    case 'WITHDRAW_HOLD':
      return copyOf('wallet.kindWithdraw', 'activity.reasonWithdraw', 'wallet.statusPending');
    case 'WITHDRAW_RELEASE':
      return copyOf('wallet.kindWithdraw', 'activity.reasonOriginalReturned', 'activity.tagRefund');
    default:
      return copyOf('activity.withdrewMoney', 'activity.reasonWithdraw', 'activity.tagCashOut');
  }
}

function referralCopy({ item, meta }: Movement): TransactionCopy {
  if (inCapitals(item.ref.txType) === 'REWARD_BONUS') {
    return copyOf('activity.rewardBonus', 'activity.reasonRewardBonus', 'activity.tagBonus');
  }
  // Everyone who isn't marked as the referee gets the inviter's sentence, also when the role is
  // missing.
  const reason = meta.role === 'referee' ? 'activity.reasonReferralJoined' : 'activity.reasonReferralInvited';
  return copyOf('activity.referralBonus', reason, 'activity.tagBonus');
}

function orderRefundCopy({ meta }: Movement): TransactionCopy {
  const copy = copyOf('activity.purchaseRefund', 'activity.reasonOrderRefund', 'activity.tagRefund');
  const price = matchedPrice(meta);
  if (price === null) return copy;
  // A matched price of '6' reads '₹6.0'. Without a usable price the refund keeps its words and has
  // no subtitle.
  return { ...copy, subtitle: i18n.t('activity.bestMatchPrice', { price: formatSharePrice(price) }) };
}

/** Kinds of movements that the servers have and this app doesn't know. */
function otherCopy({ item, label, market, isCredit }: Movement): TransactionCopy {
  // For a wallet movement the server's label becomes the reason, under a title chosen by the sign.
  if (item.source === 'wallet') {
    const title = isCredit ? 'activity.walletCredit' : 'activity.walletDebit';
    const copy = copyOf(title, 'activity.reasonWalletAdjustment', 'activity.tagWallet');
    return { ...copy, reason: label || copy.reason };
  }
  // Outside the wallet the label becomes the title instead: 'Cashback · ₹10' from the market reads
  // 'Cashback'. The tag depends on whether the movement counts towards profit and loss.
  const tag = item.pnlImpact ? 'activity.tagTrading' : 'activity.tagWallet';
  const copy = copyOf('activity.walletUpdate', 'activity.reasonWalletBalanceChange', tag);
  const reason = market ? i18n.t('activity.reasonRelatedToMarket', { market }) : copy.reason;
  return { ...copy, title: label || copy.title, reason };
}
