/*
 * Draws the message that trading can't be opened, with a button to try again. TradingUnavailable
 * takes everything as props, so the host can use it before there is a provider;
 * TradeSheetErrorState fills the same props from the shell context.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { getErrorMessage } from '@/core/errors';
import { fontFamilies } from '@/theme/typography';
import { Button } from '@/ui/buttons/Button';
import { Box, Text } from '@/ui/primitives';

import { useTradeSheetShell } from './tradeSheetContexts';

/**
 * Without an error only the title and the retry button remain, and without onClose there is no
 * link to close. While fetching is true the retry button shows that it is loading.
 */
interface Props {
  error: Error | null;
  fetching: boolean;
  onRetry: () => void;
  onClose?: () => void;
}

/** The sheet without a market to trade. */
export function TradingUnavailable({ error, fetching, onRetry, onClose }: Props) {
  const { t } = useTranslation();
  return (
    <Box
      alignItems="center"
      gap="space3"
      paddingHorizontal="pageGutter"
      paddingTop="space8"
      paddingBottom="space8"
    >
      <Text variant="h3" fontFamily={fontFamilies.bold} textAlign="center">
        {t('trading.cannotOpenTrading')}
      </Text>
      {error && (
        <Text variant="label" textAlign="center">
          {getErrorMessage(error)}
        </Text>
      )}
      <Button size="sm" title={t('common.retry')} loading={fetching} onPress={onRetry} />
      {onClose && (
        <Pressable role="button" hitSlop={12} onPress={onClose}>
          <Text variant="labelStrong" color="textLink">
            {t('trading.close')}
          </Text>
        </Pressable>
      )}
    </Box>
  );
}

/** Shown when what the user can order in this market could not be loaded. */
export function TradeSheetErrorState() {
  // The gate comes here only with an error and no context, so the reason is shown as well.
  const { error, fetching, refetch, onClose } = useTradeSheetShell();
  return <TradingUnavailable error={error} fetching={fetching} onRetry={refetch} onClose={onClose} />;
}
