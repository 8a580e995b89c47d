/*
 * Draws the total cash on top and one line each for deposit, bonus and winnings below. It holds no
 * state and computes no amounts: figures, permissions and handlers all come in as props. A figure
 * that is null shows a skeleton while loading and goes to balanceText afterwards, so an unknown
 * amount isn't passed off as zero. The withdrawing action sits in the winnings line, where
 * verifying may take its place.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import { balanceText } from '@/features/social/account/balanceText';
import { useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { InfoButton } from '@/ui/buttons/InfoButton';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { FantasyIconTile } from '../kit/FantasyIconTile';

/**
 * Null means that the amount isn't known, which differs from 0: a known 0 is shown as an amount
 * even while loading.
 */
type Rupees = number | null;

interface Props {
  /**
   * Shown as given. It isn't checked against the three parts below, which may arrive at another
   * time.
   */
  totalCash: Rupees;
  deposit: Rupees;
  /**
   * Its line appears only for an amount above 0; null and 0 both leave it out, so it never shows a
   * skeleton.
   */
  bonus: Rupees;
  /**
   * Also governs the withdraw button: once loading is over, null, 0 or less disables it. While
   * loading it stays enabled.
   */
  winnings: Rupees;
  /** What isn't known may still come. */
  loading: boolean;
  /**
   * Puts the verify button where the withdraw button would be. It has an effect only together with
   * canWithdraw, since without that the line has no action at all.
   */
  showVerify: boolean;
  canAddCash: boolean;
  canWithdraw: boolean;
  onAddCash: () => void;
  onVerify: () => void;
  onWithdraw: () => void;
  onInfo: (figure: 'deposit' | 'winnings') => void;
}

/** What the user can play with, and what it is made of. */
export function FantasyBalanceCard({
  totalCash,
  deposit,
  bonus,
  winnings,
  loading,
  showVerify,
  canAddCash,
  canWithdraw,
  onAddCash,
  onVerify,
  onWithdraw,
  onInfo,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box
      paddingHorizontal="space4"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
    >
      <Box
        flexDirection="row"
        alignItems="center"
        justifyContent="space-between"
        gap="space3"
        style={{ paddingVertical: rs(14) }}
      >
        <Box flexShrink={1}>
          <Text variant="caption">{t('fantasy.totalCash')}</Text>
          {totalCash === null && loading ? (
            <SkeletonBlock width={rs(120)} height={rs(28)} />
          ) : (
            <Text variant="h2" fontVariant={['tabular-nums']} numberOfLines={1} adjustsFontSizeToFit>
              {balanceText(totalCash)}
            </Text>
          )}
        </Box>
        {canAddCash && <Button variant="yes" size="sm" title={t('fantasy.addCash')} onPress={onAddCash} />}
      </Box>
      <BalanceLine
        icon="wallet"
        label={t('fantasy.depositAmount')}
        amount={deposit}
        loading={loading}
        onInfo={() => onInfo('deposit')}
      />
      {bonus !== null && bonus > 0 && (
        <BalanceLine icon="gift" label={t('fantasy.bonusAmount')} amount={bonus} loading={loading} />
      )}
      <BalanceLine
        icon="trophy"
        label={t('fantasy.winningsAmount')}
        amount={winnings}
        loading={loading}
        onInfo={() => onInfo('winnings')}
        action={
          canWithdraw &&
          (showVerify ? (
            <Button variant="secondary" size="sm" title={t('fantasy.verifyNow')} onPress={onVerify} />
          ) : (
            <Button
              variant="secondary"
              size="sm"
              title={t('portfolio.withdraw')}
              disabled={!loading && (winnings ?? 0) <= 0}
              onPress={onWithdraw}
            />
          ))
        }
      />
    </Box>
  );
}

interface LineProps {
  icon: IconName;
  label: string;
  amount: Rupees;
  loading: boolean;
  /**
   * Without a handler the line has no info button, as with the bonus.
   */
  onInfo?: () => void;
  action?: ReactNode;
}

/**
 * One row of the card: icon, label over amount, and an optional action at the end. The text column
 * may shrink to nothing, so a long label wraps or is cut instead of pushing the action out.
 */
function BalanceLine({ icon, label, amount, loading, onInfo, action }: LineProps) {
  const rs = useRs();
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space3"
      paddingVertical="space3"
      borderTopWidth={1}
      borderColor="borderDefault"
    >
      <FantasyIconTile icon={icon} />
      <Box flex={1} minWidth={0}>
        <Box flexDirection="row" alignItems="center" style={{ gap: rs(6) }}>
          <Text variant="caption" flexShrink={1} {...LETTER_ROOM} numberOfLines={2}>
            {label}
          </Text>
          {onInfo && <InfoButton label={label} testID={`fantasy-info-${icon}`} onPress={onInfo} />}
        </Box>
        {amount === null && loading ? (
          <SkeletonBlock width="40%" height={rs(22)} />
        ) : (
          <Text variant="bodyStrong" fontVariant={['tabular-nums']} numberOfLines={1}>
            {balanceText(amount)}
          </Text>
        )}
      </Box>
      {action}
    </Box>
  );
}
