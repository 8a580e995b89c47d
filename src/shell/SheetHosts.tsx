import { AffiliateCelebrationHost } from '@/features/growth/celebration/AffiliateCelebrationHost';
import { LoginPopupHost } from '@/features/growth/popup/LoginPopupHost';
import { CopySubscribeSheetHost } from '@/features/social/copy/CopySubscribeSheetHost';
import { TradeSheetHost } from '@/features/trade/TradeSheetHost';
import { InAppCheckoutHost } from '@/features/wallet/pay/InAppCheckoutHost';
import { PayReturnHost } from '@/features/wallet/pay/PayReturnHost';
import { WalletSheetHost } from '@/features/wallet/sheet/WalletSheetHost';

/** What opens over any screen, and tells how payments end. */
export const SheetHosts = () => (
  <>
    <TradeSheetHost />
    <WalletSheetHost />
    <CopySubscribeSheetHost />
    <InAppCheckoutHost />
    <PayReturnHost />
    <LoginPopupHost />
    <AffiliateCelebrationHost />
  </>
);
