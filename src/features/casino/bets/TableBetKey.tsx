import { useTranslation } from 'react-i18next';

import { sizeStake } from '@/market/betCodes';
import { rupeesToMinor } from '@/market/money';
import type { OutcomeRow, RetailBook, TradeSide } from '@/market/types';

import { houseAskForSide, payoutMultipleLabel } from './houseAsk';
import { formatDiceRupees } from './tableMoney';
import { TableKeyButton } from './TableKeyButton';
import type { OneTapBetControls } from './useOneTapBet';

interface Props {
  label: string;
  /** What has to happen for this side to win. */
  hint?: string | undefined;
  marketNo: string;
  slug: string;
  side: TradeSide;
  /** The colour, where it isn't that of the side. */
  tone?: TradeSide;
  outcomes: readonly OutcomeRow[];
  book: RetailBook;
  bettingOpen: boolean;
  /** Rupees. */
  stake: number;
  bet: OneTapBetControls;
  /** Paise. */
  balanceMinor: number | null;
}

/** Buys one side of a question for the stake, with one tap. */
export function TableBetKey(props: Props) {
  const { label, hint, marketNo, slug, side, tone = side, outcomes, book, stake, bet, balanceMinor } = props;
  const { t } = useTranslation();
  const ask = houseAskForSide(book, side);
  const price = ask?.price ?? null;
  const sized = sizeStake(stake, price, ask?.qty);
  const isCapped = sized !== null && sized.shares < (sizeStake(stake, price)?.shares ?? 0);
  const multiple = payoutMultipleLabel(price);
  const armed = bet.isArmed(slug, side);
  // While it's armed it must be possible to call it off, also when another bet has just taken the money.
  const isPayable = armed || balanceMinor === null || !sized || rupeesToMinor(sized.cost) <= balanceMinor;

  function secondLine(): string {
    if (armed) return t('casino.tapAgainToCancel');
    if (price === null && !props.bettingOpen) return t('casino.bettingClosed');
    if (!isPayable) return t('casino.addMoneyToBet');
    if (!sized || !multiple) return t(price === null ? 'casino.priceUnavailable' : 'casino.stakeTooSmall');
    const payout = formatDiceRupees(sized.payout);
    return t(isCapped ? 'casino.keyMaxWin' : 'casino.keyWin', { multiple, payout });
  }
  const sublabel = secondLine();
  const spoken = [
    label,
    hint,
    (sized !== null || armed) && sublabel,
    sized &&
      t('casino.stakeWins', { stake: formatDiceRupees(sized.cost), payout: formatDiceRupees(sized.payout) }),
  ];

  return (
    <TableKeyButton
      tone={tone}
      label={label}
      hint={hint}
      sublabel={sublabel}
      disabled={!props.bettingOpen || !sized || outcomes.length === 0 || !isPayable}
      armed={armed}
      armWindowMs={bet.armWindowMs}
      loading={bet.isPlacing(slug, side)}
      accessibilityLabel={spoken.filter(Boolean).join(', ')}
      onPress={() => {
        if (sized && price !== null) bet.arm({ marketNo, slug, side, price, outcomes, ...sized });
      }}
    />
  );
}
