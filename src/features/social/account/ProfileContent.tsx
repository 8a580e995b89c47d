/*
 * Builds the body of the profile tab: identity and balance on top, then the split of the balance,
 * the menu, log-out and the app version. One hidden flag is kept here and handed to both money
 * cards, so a single toggle masks them together. Risk and affiliate status only reshape the menu.
 * No download action is passed to the menu builder, so that entry doesn't appear here.
 */
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useAffiliateApproved } from '@/api/useAffiliateApproved';
import { useMeRiskStatus } from '@/api/useMeRiskStatus';
import { APP_VERSION } from '@/core/runningBuild';
import { isFantasyMockEnabled } from '@/core/store/preferences';
import { useUiActions } from '@/core/store/ui';
import { Box, Text } from '@/ui/primitives';
import type { SheetHandle } from '@/ui/sheets/VelunBottomSheetModal';

import { AppSurfaceSwitchRow } from './AppSurfaceSwitchRow';
import { BalanceSplitCard } from './BalanceSplitCard';
import { BonusUsageSheet } from './BonusUsageSheet';
import { LogOutButton } from './LogOutButton';
import { buildProfileMenu } from './profileMenu';
import { ProfileMenuList } from './ProfileMenuList';
import { ProfileTop } from './ProfileTop';

export function ProfileContent() {
  const { t } = useTranslation();
  const { enablePortfolioWarm } = useUiActions();
  const riskActive = useMeRiskStatus().active;
  const affiliateApproved = useAffiliateApproved();
  const [isHidden, setIsHidden] = useState(false);
  // The split card opens the sheet through this ref and the sheet's own close goes through it too;
  // before the sheet is mounted, a press does nothing.
  const bonusSheet = useRef<SheetHandle>(null);
  // The void keeps the effect's result undefined, as React would take a returned value for a
  // cleanup.
  useEffect(() => void enablePortfolioWarm(), [enablePortfolioWarm]);

  return (
    <Box gap="space4" padding="pageGutter">
      <ProfileTop isBalanceHidden={isHidden} onToggleBalance={() => setIsHidden(!isHidden)} />
      <BalanceSplitCard isHidden={isHidden} onBonus={() => bonusSheet.current?.present()} />
      {isFantasyMockEnabled() && <AppSurfaceSwitchRow target="fantasy" />}
      <ProfileMenuList items={buildProfileMenu({ riskActive, affiliateApproved })} />
      <LogOutButton />
      <Text variant="caption" textAlign="center" fontVariant={['tabular-nums']}>
        {t('profile.appVersion', { version: APP_VERSION })}
      </Text>
      <BonusUsageSheet ref={bonusSheet} onClose={() => bonusSheet.current?.dismiss()} />
    </Box>
  );
}
