import type { ReactNode } from 'react';

import { useRs } from '@/theme/theme';

import { Box } from '../primitives';
import { BellButton } from './BellButton';
import { HeaderSearchButton } from './HeaderSearchButton';
import { WalletPill } from './WalletPill';

/** In design units; what lies under the header makes room for it. */
export const HEADER_TOOLBAR_ROW_HEIGHT = 40;

interface Props {
  /** Rupees; null while not known. */
  balance?: number | null;
  /** In full, and not in the short form for large amounts. */
  balanceExact?: boolean;
  /** Whether content has gone under the header, which then shows its edge. */
  scrolled?: boolean;
  /** Without it the pill only shows the amount. */
  onWallet?: () => void;
  onBell?: () => void;
  showBellBadge?: boolean;
  showWallet?: boolean;
  /** Between the search field and the wallet. */
  headerRight?: ReactNode;
  showBottomBorder?: boolean;
}

/** The top of the tab screens: search, wallet and news. */
export function AppHeader({
  balance = 0,
  balanceExact = false,
  scrolled = false,
  onWallet,
  onBell,
  showBellBadge = false,
  showWallet = true,
  headerRight,
  showBottomBorder = true,
}: Props) {
  const rs = useRs();
  return (
    <Box
      paddingBottom="space3"
      borderColor={scrolled ? 'borderDefault' : 'transparent'} // with its room kept, or the page would jump
      borderBottomWidth={showBottomBorder ? 1 : 0}
    >
      <Box
        flexDirection="row"
        alignItems="center"
        marginTop="space2"
        paddingHorizontal="pageGutter"
        height={rs(HEADER_TOOLBAR_ROW_HEIGHT)}
        style={{ gap: rs(10) }}
      >
        <HeaderSearchButton />
        {headerRight}
        {showWallet && <WalletPill balance={balance} exact={balanceExact} onPress={onWallet} />}
        <BellButton onPress={onBell} hasUnread={showBellBadge} />
      </Box>
    </Box>
  );
}
