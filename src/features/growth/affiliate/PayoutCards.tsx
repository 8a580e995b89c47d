/*
 * Two cards on top of PayoutCard, which checks the amount and calls the send that each of them
 * gives it. The deposit card moves earnings with one mutation and tells the amount and bonus in a
 * toast. The withdrawal card first has the withdrawal noted, then opens the hosted checkout, and
 * may ask for a missing contact before or after trying. Both turn errors into text inside send,
 * since PayoutCard shows what is returned and catches nothing.
 */
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import type { AffiliateAccount } from '@/api/affiliate';
import { hasOpenMove } from '@/api/affiliateTransfer';
import { useStartAffiliateWithdrawal, useTransferAffiliateToDeposit } from '@/api/useAffiliate';
import { getErrorMessage } from '@/core/errors';
import { useToast } from '@/core/show';
import { useWithdrawalMissingContact } from '@/core/store/auth';
import { useStableCallback } from '@/core/useStableCallback';
import { formatMinorToRupees } from '@/market/money';
import { Box, Icon, Text } from '@/ui/primitives';
import { useStillHere } from '@/ui/useStillHere';

import { ContactPrompt } from '@/features/wallet/pay/ContactPrompt';
import { type MissingContact, readPayRefusal } from '@/features/wallet/pay/payRefusal';
import { PaySessionError } from '@/features/wallet/pay/paySession';
import { giveUpCheckout, startHostedCheckout } from '@/features/wallet/pay/startHostedCheckout';

import { formatAffiliateBps } from './money';
import { PayoutCard } from './PayoutCard';

interface Props {
  mine: AffiliateAccount;
  onOpenInfo?: () => void;
}

/** Moves earnings to the money that one trades with. */
export function AffiliateDepositCard({ mine, onOpenInfo }: Props) {
  const { t } = useTranslation();
  const toast = useToast();
  const { mutateAsync, mutateOnce, isPending } = useTransferAffiliateToDeposit();

  // Waits for a transfer and announces it. An error passes through to the caller: send() makes a
  // text of it, while the take-up below drops it, as nobody pressed anything.
  async function tell(moving: ReturnType<typeof mutateOnce>) {
    const moved = await moving;
    // No result means there is nothing to announce.
    if (!moved) return;
    const amount = formatMinorToRupees(moved.amountMinor);
    const bonus = formatMinorToRupees(moved.bonusMinor);
    toast.show(t('profile.affiliateMoved', { amount, bonus }), 'success');
  }
  // From before a restart: this card looks for it in place of the one that sent it.
  const takeUp = useStableCallback((isOpen: boolean) => {
    // Null in place of an amount: nothing new is asked for, only the move that is still open.
    if (isOpen) void tell(mutateOnce(null)).catch(() => {});
  });
  // The void makes the effect return undefined; React would take a returned promise for a cleanup
  // function. The lookup hangs on takeUp alone, not on the account or the translations.
  useEffect(() => void hasOpenMove().then(takeUp), [takeUp]);

  async function send(minor: number): Promise<string | null> {
    try {
      await tell(mutateAsync(minor));
      return null;
    } catch (error) {
      return getErrorMessage(error);
    }
  }
  // isPending is handed on because the card's own key covers only what its button sent, not a
  // transfer that was taken up on opening.
  return (
    <PayoutCard
      accent="brand"
      label={t('profile.affiliateDepositAvailable')}
      infoLabel="Deposit info"
      shareLabel={t('profile.affiliateDepositShare')}
      shareBps={mine.depositShareBps}
      availableMinor={mine.availableDepositMinor}
      minPayoutMinor={mine.minPayoutMinor}
      action={{ label: t('profile.affiliateTransfer'), icon: 'plus' }}
      isPending={isPending}
      send={send}
      onOpenInfo={onOpenInfo}
    >
      {mine.depositBonusBps > 0 && (
        <Box
          flexDirection="row"
          alignItems="center"
          gap="space3"
          padding="space3"
          borderRadius="md"
          backgroundColor="yes50"
        >
          <Icon name="gift" size={20} color="yes700" />
          <Box flex={1}>
            <Text variant="bodyStrong" color="yes700">
              {t('profile.affiliateGetExtra', { percent: formatAffiliateBps(mine.depositBonusBps) })}
            </Text>
            <Text variant="caption">{t('profile.affiliateOnTransferBonus')}</Text>
          </Box>
        </Box>
      )}
    </PayoutCard>
  );
}

/** Pays earnings out, by the same pages as any other withdrawal. */
export function AffiliateWithdrawCard({ mine, onOpenInfo }: Props) {
  const { t } = useTranslation();
  const { mutateAsync } = useStartAffiliateWithdrawal();
  // A ref and not state, so that the callback below reads the value of the moment and changing it
  // draws nothing again.
  const isPaying = useRef(false);
  // Gives the checkout up only while a payment is being started; at other times the callback does
  // nothing.
  const isHere = useStillHere(() => isPaying.current && giveUpCheckout());
  const missingContact = useWithdrawalMissingContact();
  const [contactPrompt, setContactPrompt] = useState<MissingContact | null>(null);

  // Returns undefined so that "return ask(...)" both opens the prompt and gives PayoutCard the
  // answer that keeps the amount and shows no error.
  function ask(contact: MissingContact): undefined {
    setContactPrompt(contact);
  }
  async function send(minor: number, rawAmount: string): Promise<string | null | undefined> {
    // Comes before the withdrawal is noted, so a contact known to be missing costs no request.
    if (missingContact) return ask(missingContact);
    isPaying.current = true;
    try {
      // The note goes first; if it fails, the checkout is never opened.
      await mutateAsync(minor);
      // Nothing has been paid out yet, and nothing will be.
      if (!isHere()) return null;
      // Takes the text as it was typed, while the note above took the same amount in paise.
      await startHostedCheckout({ rawAmount, direction: 'payout', source: 'affiliate', balanceBefore: null });
      return null;
    } catch (error) {
      // The more exact answer wins: a contact to ask for, then a known text, then the status
      // alone, then the general message.
      const { contact, text } = readPayRefusal(error);
      if (contact) return ask(contact);
      if (text) return t(text);
      // A 409 from the pay session that gave neither contact nor text is told as too little money.
      const isShort = error instanceof PaySessionError && error.status === 409;
      return isShort ? t('profile.affiliatePayShort') : getErrorMessage(error);
    } finally {
      // In finally, so that the early return and the failures reset it too; left set, a later
      // leave would give up a checkout that is not running.
      isPaying.current = false;
    }
  }
  return (
    <PayoutCard
      accent="warning"
      label={t('profile.affiliateWithdrawAvailable')}
      infoLabel="Withdraw info"
      shareLabel={t('profile.affiliateWithdrawShare')}
      shareBps={mine.withdrawShareBps}
      availableMinor={mine.availableWithdrawMinor}
      minPayoutMinor={mine.minPayoutMinor}
      action={{ label: t('profile.affiliateWithdraw'), icon: 'arrowUp' }}
      send={send}
      onOpenInfo={onOpenInfo}
    >
      <ContactPrompt contact={contactPrompt} onClose={() => setContactPrompt(null)} />
    </PayoutCard>
  );
}
