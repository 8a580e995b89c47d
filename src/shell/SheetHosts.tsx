import { AffiliateCelebrationHost } from '@/features/growth/celebration/AffiliateCelebrationHost';
import { LoginPopupHost } from '@/features/growth/popup/LoginPopupHost';
import { CopySubscribeSheetHost } from '@/features/social/copy/CopySubscribeSheetHost';
import { TradeSheetHost } from '@/features/trade/TradeSheetHost';
import { InAppCheckoutHost } from '@/features/wallet/pay/InAppCheckoutHost';
import { PayReturnHost } from '@/features/wallet/pay/PayReturnHost';
import { WalletSheetHost } from '@/features/wallet/sheet/WalletSheetHost';

import { LostOrderHost } from './LostOrderHost';

/** What opens over any screen, and tells how payments and lost orders end. */
export const SheetHosts = () => (
  <>
    <LostOrderHost />
    <TradeSheetHost />
    <WalletSheetHost />
    <CopySubscribeSheetHost />
    <InAppCheckoutHost />
    <PayReturnHost />
    <LoginPopupHost />
    <AffiliateCelebrationHost />
  </>
);
