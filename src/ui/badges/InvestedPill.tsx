/*
 * Shows an invested amount as a small pill with a wallet. The pill draws whatever amount it is
 * given; the market and event versions read theirs through a hook and draw nothing unless it is
 * above zero.
 */
import { useTranslation } from 'react-i18next';

import { formatInrAmount } from '@/market/money';

import { Box, Icon, LETTER_ROOM, Text } from '../primitives';
import { useEventInvested, useMarketInvested } from './invested';

/** What the user has in a market or an event, in rupees. */
export function InvestedPill({ amount }: { amount: number }) {
  const { t } = useTranslation();
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space1"
      flexShrink={0}
      paddingHorizontal="space2"
      paddingVertical="space1"
      borderRadius="full"
      backgroundColor="secondary50"
    >
      <Icon name="wallet" size={14} stroke={2} color="secondary600" />
      <Text
        variant="microStrong"
        color="secondary600"
        fontVariant={['tabular-nums']}
        {...LETTER_ROOM}
        numberOfLines={1}
      >
        {t('common.invested', { amount: formatInrAmount(amount) })}
      </Text>
    </Box>
  );
}

/**
 * A plain function and not a component: the hook's result is its argument, so the hook runs on
 * every render of the caller, even when no pill comes of it.
 */
const whenAny = (amount: number) => (amount > 0 ? <InvestedPill amount={amount} /> : null);

export const MarketInvestedPill = ({ marketNo }: { marketNo: string }) =>
  whenAny(useMarketInvested(marketNo));
export const EventInvestedPill = ({ eventNo }: { eventNo: string }) => whenAny(useEventInvested(eventNo));
