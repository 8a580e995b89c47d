/*
 * Shows the fantasy account tab: the balance card, links to playing history and transactions, and
 * a row that switches to the opinion surface. The amounts come from one hook and are handed to the
 * card whole, while the profile decides between verifying and withdrawing, and the payments config
 * decides which money buttons appear. Adding and withdrawing open the wallet sheet; the other
 * destinations are pushed through the navigation guard.
 */
import { useTranslation } from 'react-i18next';

import { useMeProfile } from '@/api/useMeProfile';
import { usePaymentsConfig } from '@/api/useWallet';
import { useToast } from '@/core/show';
import { AppSurfaceSwitchRow } from '@/features/social/account/AppSurfaceSwitchRow';
import { useWalletSheet } from '@/features/wallet/sheet/useWalletSheet';
import { FANTASY_HISTORY_HREF, FANTASY_TRANSACTIONS_HREF } from '@/navigation/fantasyLinks';
import { KYC_HREF } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useTheme } from '@/theme/theme';
import { isKycVerified } from '@/ui/badges/profileTexts';
import { SettingsMenuRow } from '@/ui/cards/SettingsMenuRow';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { Card } from '@/ui/primitives';

import { FantasyTabScreen } from '../tabs/FantasyTabScreen';
import { FantasyBalanceCard } from './FantasyBalanceCard';
import { useFantasyMoney } from './useFantasyMoney';

/** The user's money for contests, and the way back to the markets. */
export function FantasyAccountScreen() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { push } = useNavigationGuard();
  const { show } = useToast();
  const { profile } = useMeProfile();
  const { depositsEnabled, withdrawalsEnabled } = usePaymentsConfig();
  const { openAddMoney, openFantasyWithdraw } = useWalletSheet();
  // Everything but refetch is spread into the card as props, so a field added to this hook's
  // result reaches the card too, and a renamed one leaves it without its amount.
  const { refetch, ...money } = useFantasyMoney();
  // Pulling the screen down reloads the money only; the profile and the payments config aren't
  // part of this refetch.
  const pull = useUserRefresh(money.loading, refetch);
  return (
    <FantasyTabScreen
      title={t('fantasy.account')}
      refreshControl={<RefreshControl {...pull} tintColor={colors.textSecondary} />}
    >
      <FantasyBalanceCard
        {...money}
        showVerify={!isKycVerified(profile?.kycStatus)}
        canAddCash={depositsEnabled}
        canWithdraw={withdrawalsEnabled}
        onAddCash={openAddMoney}
        onVerify={() => push(KYC_HREF)}
        onWithdraw={openFantasyWithdraw}
        onInfo={(figure) => show(t(`fantasy.${figure}Info`), 'info')}
      />
      <Card style={{ padding: 0 }}>
        <SettingsMenuRow
          icon="history"
          label={t('fantasy.playingHistory')}
          onPress={() => push(FANTASY_HISTORY_HREF)}
        />
        <SettingsMenuRow
          icon="wallet"
          label={t('fantasy.recentTransactions')}
          onPress={() => push(FANTASY_TRANSACTIONS_HREF)}
          isLast
        />
      </Card>
      <AppSurfaceSwitchRow target="opinion" />
    </FantasyTabScreen>
  );
}
