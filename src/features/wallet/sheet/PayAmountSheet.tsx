/*
 * Draws the form for adding or withdrawing money, while one hook holds its state: the parts read
 * from the form object it returns and report typing and presses back to it. The direction picks
 * titles, presets and detail blocks, and the server's configuration decides whether a method can
 * be chosen. The footer starts the payment and shows what went wrong with it.
 */
import { useTranslation } from 'react-i18next';

import type { WalletSheetSource } from '@/core/store/ui';
import { formatGrouped, formatInrAmount, NO_FIGURE } from '@/market/money';
import { Button } from '@/ui/buttons/Button';
import { FormFields } from '@/ui/inputs/formLock';
import { Box, Text } from '@/ui/primitives';
import { SheetFooter } from '@/ui/sheets/SheetFooter';
import { SheetFrame } from '@/ui/sheets/SheetFrame';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { TermsFailure } from '@/ui/sheets/terms';

import { ContactPrompt } from '../pay/ContactPrompt';
import type { PayDirection } from '../pay/payAmount';
import { AmountPanel } from './AmountPanel';
import { CryptoDepositNotes } from './CryptoDepositNotes';
import { DepositCouponField } from './DepositCouponField';
import { FigureRow } from './FigureRow';
import { ADD_MONEY_PRESETS, WITHDRAW_PRESETS } from './payAmounts';
import { PayChip } from './PayChip';
import { type PayForm, usePayForm } from './usePayForm';
import { CryptoAddressField, WithdrawalFee, WithdrawalLimits } from './WithdrawalDetails';

interface Props {
  direction: PayDirection;
  source?: WalletSheetSource;
  onClose: () => void;
}

/** Asks how much money comes in or goes out and by which way, and leads to the payment page. */
export function PayAmountSheet({ direction, source = 'opinion', onClose }: Props) {
  const { t } = useTranslation();
  const form = usePayForm({ direction, source, onHandoff: onClose });
  // rawAmount is the text in the amount field. payAmount is a decimal text such as 1000.00, or
  // null when the field holds no usable amount; Number(null) is 0, so the fee block then reckons
  // with 0 rupees.
  const { isDeposit, isCrypto, config, coupon, payAmount, rawAmount } = form;

  // The fields stand inside the lock that holds while a payment is asked for; the footer and the
  // contact prompt stand outside it. Unknown winnings are shown as NO_FIGURE rather than as zero,
  // and paise can be entered only for a withdrawal. The one flag cryptoDepositsEnabled governs the
  // choice of method in both directions.
  return (
    <SheetFrame
      header={
        <SheetHeader title={t(isDeposit ? 'wallet.addMoney' : 'portfolio.withdraw')} onClose={onClose} />
      }
      footer={<PayFooter form={form} />}
    >
      <FormFields isSending={form.paying} gap="space4" paddingTop="space4">
        {!isDeposit && (
          <FigureRow
            isStrong
            label={t('wallet.availableToWithdraw')}
            value={form.winnings === null ? NO_FIGURE : formatInrAmount(form.winnings)}
          />
        )}
        {config.cryptoDepositsEnabled && <MethodChoice form={form} />}
        <AmountPanel
          value={rawAmount}
          onChange={form.onAmount}
          presets={isDeposit ? ADD_MONEY_PRESETS : WITHDRAW_PRESETS}
          withPaise={!isDeposit}
        />
        {!isDeposit && (
          <>
            <WithdrawalFee
              amount={Number(payAmount)}
              percent={config.withdrawalFeePercent}
              isCrypto={isCrypto}
            />
            {isCrypto && <CryptoAddressField value={form.cryptoAddress} onChange={form.onCryptoAddress} />}
            <WithdrawalLimits config={config} minimum={form.minimum} />
          </>
        )}
        {isDeposit && isCrypto && <CryptoDepositNotes amount={payAmount} />}
        {coupon && <DepositCouponField {...coupon} />}
      </FormFields>
      <ContactPrompt contact={form.contactPrompt} onClose={form.closeContactPrompt} />
    </SheetFrame>
  );
}

function MethodChoice({ form: { isDeposit, config, method, onMethod } }: { form: PayForm }) {
  const { t } = useTranslation();
  // The method ids are the same both ways, so upi is labelled as the bank for a withdrawal. The
  // configured crypto name counts for deposits only, and || replaces an empty one as well as a
  // missing one.
  const labels = isDeposit
    ? { upi: t('wallet.payWithUpi'), crypto: config.cryptoDisplayName || t('wallet.payWithCrypto') }
    : { upi: t('wallet.withdrawToBank'), crypto: t('wallet.withdrawToCrypto') };
  return (
    <Box gap="space2">
      <Text variant="label">{t(isDeposit ? 'wallet.paymentMethod' : 'wallet.withdrawMethod')}</Text>
      <Box flexDirection="row" gap="space2">
        {(['upi', 'crypto'] as const).map((one) => (
          <PayChip key={one} label={labels[one]} selected={method === one} onPress={() => onMethod(one)} />
        ))}
      </Box>
    </Box>
  );
}

function PayFooter({ form }: { form: PayForm }) {
  const { t } = useTranslation();
  const { isDeposit, isCrypto, payAmount, rawAmount, message, terms } = form;
  // A payAmount of 1000.00 is shown as 1,000. Without a usable amount the button repeats the typed
  // text, or shows 0 for an empty field.
  const amount = payAmount === null ? rawAmount || '0' : formatGrouped(Number(payAmount));
  // The crypto titles are given no amount, so only the other two change as the user types.
  const title = () => {
    if (isCrypto) return t(isDeposit ? 'wallet.cryptoContinue' : 'wallet.cryptoWithdrawContinue');
    return t(isDeposit ? 'wallet.payAmount' : 'wallet.withdrawAmount', { amount });
  };
  // Returning here leaves no button to press, so nobody can withdraw on terms that could not be
  // read. A deposit keeps its button.
  if (!isDeposit && terms.failure) {
    return (
      <SheetFooter>
        <TermsFailure failure={terms.failure} retry={terms.retry} />
      </SheetFooter>
    );
  }
  // The button is busy both while the payment is asked for and while the form is still reading
  // what it needs.
  return (
    <SheetFooter>
      {message && (
        <Text
          variant="bodySm"
          color="no500"
          role="alert"
          accessibilityLiveRegion="polite"
          marginBottom="space3"
        >
          {message}
        </Text>
      )}
      <Button
        size="lg"
        title={title()}
        loading={form.paying || form.isReading}
        disabled={form.disabled}
        onPress={() => void form.pay()}
      />
    </SheetFooter>
  );
}
