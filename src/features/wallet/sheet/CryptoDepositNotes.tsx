/*
 * Tells what a deposit comes to in crypto, with the credit where the quote has one, above a hint
 * that is there for any amount. Each change of the amount starts a short wait and then one
 * request, whose answer counts only while that amount is still the current one.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { Box, Text } from '@/ui/primitives';

import { type CryptoDepositQuote, fetchCryptoDepositQuote } from '../pay/cryptoDepositQuote';

const TYPING_MS = 300;

/** What the amount is in crypto; nothing until the provider has told. */
function Quote({ amount }: { amount: string }) {
  const { t } = useTranslation();
  const [quote, setQuote] = useState<CryptoDepositQuote | null>(null);
  useEffect(() => {
    let isStale = false;
    const ask = async () => {
      const next = await fetchCryptoDepositQuote(amount);
      // Clearing the timer can't call back a request that is already on its way. Without this
      // check, a slow answer for 100 could replace the one for 1000.
      if (!isStale) setQuote(next);
    };
    // Each new amount clears the timer before it, so 1, 10 and 100 typed in quick succession ask
    // once, for 100.
    const timer = setTimeout(() => void ask(), TYPING_MS);
    return () => {
      isStale = true;
      clearTimeout(timer);
    };
  }, [amount]);

  if (!quote) return null;
  const { usdt, creditInr } = quote;
  return (
    <>
      <Text variant="bodySm" color="textPrimary">
        {t('wallet.cryptoDue', { usdt })}
      </Text>
      {creditInr && (
        <Text variant="bodySm" color="textPrimary">
          {t('wallet.cryptoCredit', { amount: creditInr })}
        </Text>
      )}
    </>
  );
}

/** `amount` is null while the field holds none. */
export function CryptoDepositNotes({ amount }: { amount: string | null }) {
  const { t } = useTranslation();
  return (
    <Box gap="space1">
      {amount !== null && <Quote amount={amount} />}
      <Text variant="caption">{t('wallet.cryptoHint')}</Text>
    </Box>
  );
}
