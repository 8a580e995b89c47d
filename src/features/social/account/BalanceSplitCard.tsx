/*
 * Splits the available balance into deposit, winnings and bonus, one row each. The wallet supplies
 * the balance and the bonus, the portfolio dashboard the deposit figure, and
 * partitionAvailableBalance works out the three parts. Until its source has loaded, a row shows a
 * skeleton in place of the amount. The bonus row can be pressed as a whole, its note included.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { usePortfolioDashboard } from '@/api/usePortfolioDashboard';
import { useWallet } from '@/api/useWallet';
import { parseRupeeString } from '@/market/money';
import { useRs } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, Card, Icon, Text } from '@/ui/primitives';

import { partitionAvailableBalance, selectMeWalletFigures } from './balanceSplit';
import { balanceText } from './balanceText';
import { type TileLook, TileRow } from './TileRow';

const DEPOSIT: TileLook = { icon: 'wallet', iconBg: 'yes50', iconColor: 'yes700' };
const WINNINGS: TileLook = { icon: 'trophy', iconBg: 'secondary50', iconColor: 'secondary600' };
const BONUS: TileLook = { icon: 'gift', iconBg: 'warning50', iconColor: 'warning700' };

interface Props {
  isHidden: boolean;
  onBonus: () => void;
}

/** What the balance is made of. */
export function BalanceSplitCard({ isHidden, onBonus }: Props) {
  const { t } = useTranslation();
  const wallet = useWallet();
  const { earnings, loading } = usePortfolioDashboard({ refetchOnMount: false });
  // An unknown bonus stays null down to the split, so it is not mistaken for a bonus of zero.
  const bonus = wallet.bonus?.balance ?? null;
  const split = partitionAvailableBalance({
    available: wallet.buyingPower,
    bonus: bonus === null ? null : parseRupeeString(bonus),
    principal: selectMeWalletFigures(earnings).deposit,
  });
  // Loading counts just while there is nothing to show: a later refetch leaves the old figures in
  // place instead of flashing skeletons.
  const isSplitLoading = loading && !earnings;
  const isWalletLoading = wallet.loading && wallet.wallets.length === 0;
  // The caller says which source the row waits for: the earnings for deposit and winnings, the
  // wallet for the bonus.
  const amount = (rupees: number | null, isLoading: boolean) =>
    isLoading ? (
      <AmountSkeleton like={balanceText(wallet.buyingPower, isHidden)} />
    ) : (
      <Amount>{balanceText(rupees, isHidden)}</Amount>
    );

  return (
    <Card style={{ padding: 0 }}>
      <StatRow>
        <TileRow
          {...DEPOSIT}
          subtitleLines={2}
          title={t('profile.deposit')}
          subtitle={t('profile.depositSubtitle')}
        >
          {amount(split.deposit, isSplitLoading)}
        </TileRow>
      </StatRow>
      <StatRow>
        <TileRow
          {...WINNINGS}
          subtitleLines={2}
          title={t('profile.winnings')}
          subtitle={t('profile.winningsSubtitle')}
        >
          {amount(split.winnings, isSplitLoading)}
        </TileRow>
      </StatRow>
      <Pressable role="button" onPress={onBonus}>
        <StatRow isLast>
          <TileRow
            {...BONUS}
            subtitleLines={2}
            title={t('wallet.bonusBalance')}
            subtitle={t('profile.bonusSubtitle')}
          >
            {amount(split.bonus, isWalletLoading)}
          </TileRow>
          <BonusNote />
        </StatRow>
      </Pressable>
    </Card>
  );
}

/**
 * The line below parts a row from the next one, so the last row goes without.
 */
const StatRow = ({ isLast = false, children }: { isLast?: boolean; children: ReactNode }) => (
  <Box gap="space3" padding="space4" borderBottomWidth={isLast ? 0 : 1} borderColor="neutral100">
    {children}
  </Box>
);

/**
 * Also rendered unseen by the skeleton, so a change of its text style changes the width of both.
 */
const Amount = ({ children }: { children: string }) => (
  <Text variant="cardTitle" color="textPrimary" fontVariant={['tabular-nums']}>
    {children}
  </Text>
);

/** As wide as the whole balance, and so about as the deposit: the words beside it break as they will. */
function AmountSkeleton({ like }: { like: string }) {
  // The transparent amount gives the box its size, and the bar lies over it without taking part in
  // the layout. The minimum width keeps the bar visible when the text is very short.
  const rs = useRs();
  return (
    <Box aria-hidden minWidth={rs(64)} justifyContent="center">
      <Box opacity={0}>
        <Amount>{like}</Amount>
      </Box>
      <SkeletonBlock height={rs(16)} style={{ position: 'absolute' }} />
    </Box>
  );
}

/**
 * The text takes the width left beside the icon and is cut after three lines.
 */
function BonusNote() {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box flexDirection="row" gap="space2" padding="space2" borderRadius="md" backgroundColor="warning50">
      <Icon name="info" size={rs(14)} color="warning700" />
      <Text variant="note" flex={1} numberOfLines={3}>
        <Text variant="noteStrong">{t('profile.bonusNoteLabel')} </Text>
        {t('profile.bonusUsageNote')}
      </Text>
    </Box>
  );
}
