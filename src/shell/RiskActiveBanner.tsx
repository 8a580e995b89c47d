import { router, usePathname, useSegments } from 'expo-router';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useMeRiskStatus } from '@/api/useMeRiskStatus';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { useTabPinnedFooterHeight, useToastBottomAnchorHeight, useTradeRequest } from '@/core/store/ui';
import { ACCOUNT_SAFETY_HREF } from '@/navigation/links';
import { BOTTOM_NAV_HEIGHT } from '@/ui/controls/BottomNav';
import { Toast } from '@/ui/feedback/Toast';
import { setBannerRoom } from '@/ui/feedback/toastFloor';

const GAP = 8;
const ROOM = 48;

/** Stays in sight while the account is being checked, for whoever wonders why an order or a withdrawal is refused. */
export function RiskActiveBanner() {
  const { t } = useTranslation();
  const signedIn = useAuthFetchEnabled();
  const { active, severity } = useMeRiskStatus();
  const isThere = usePathname().includes('account-safety');
  const isTrading = useTradeRequest() !== null;
  const bottom = useBannerBottom();
  const isShown = signedIn && active && severity !== 'none' && !isThere && !isTrading;
  useEffect(() => setBannerRoom(isShown ? ROOM : 0), [isShown]);
  if (!isShown) return null;

  const open = () => router.push(ACCOUNT_SAFETY_HREF);
  return (
    <Pressable
      role="button"
      aria-label={t('profile.riskActiveBanner')}
      onPress={open}
      style={{ position: 'absolute', left: 0, right: 0, bottom, zIndex: 90 }}
    >
      <Toast kind="info" actionLabel={t('trading.riskDetailsAction')} onAction={open}>
        {t('profile.riskActiveBannerShort')}
      </Toast>
    </Pressable>
  );
}

/** Above the tab bar with what a tab pins to it, above the fixed bar of a screen, or above the screen's edge. */
function useBannerBottom() {
  const { bottom } = useSafeAreaInsets();
  const pinned = useTabPinnedFooterHeight();
  const anchor = useToastBottomAnchorHeight();
  const hasTabBar = useSegments().some((part) => part === '(tabs)'); // also in the fantasy area
  if (hasTabBar) return bottom + BOTTOM_NAV_HEIGHT + pinned + GAP;
  return anchor > 0 ? anchor + GAP : bottom + 2 * GAP;
}
