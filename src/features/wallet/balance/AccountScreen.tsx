/*
 * Puts the balance card above a row that leads to the transaction history. The screen and the card
 * each call useWallet: the card takes the amounts from it, the screen the loading state and the
 * refetch behind the pull to refresh.
 */
import { useTranslation } from 'react-i18next';

import { useWallet } from '@/api/useWallet';
import { TRANSACTIONS_HREF } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { SettingsMenuRow } from '@/ui/cards/SettingsMenuRow';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { TabScreen } from '@/ui/frames/TabScreen';
import { Box, Card } from '@/ui/primitives';

import { BalanceCard } from './BalanceCard';

/** The user's own tab: their money, and where it went. */
export function AccountScreen() {
  const { t } = useTranslation();
  const { push } = useNavigationGuard();
  // No amounts are read here, so an unknown balance is left to BalanceCard.
  const { loading, refetch } = useWallet();
  return (
    <TabScreen showHeader={false} {...useUserRefresh(loading, () => void refetch())}>
      <Box gap="space4" padding="pageGutter">
        <BalanceCard />
        <Card style={{ padding: 0 }}>
          <SettingsMenuRow
            isLast
            icon="history"
            label={t('profile.transactionHistory')}
            onPress={() => push(TRANSACTIONS_HREF)}
          />
        </Card>
      </Box>
    </TabScreen>
  );
}
