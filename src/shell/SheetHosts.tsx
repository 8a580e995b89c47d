import { AffiliateCelebrationHost } from '@/features/growth/celebration/AffiliateCelebrationHost';
import { LoginPopupHost } from '@/features/growth/popup/LoginPopupHost';
import { TradeSheetHost } from '@/features/trade/TradeSheetHost';
import { InAppCheckoutHost } from '@/features/wallet/pay/InAppCheckoutHost';
import { PayReturnHost } from '@/features/wallet/pay/PayReturnHost';
import { WalletSheetHost } from '@/features/wallet/sheet/WalletSheetHost';

/** What opens over any screen, and tells how payments end. */
export const SheetHosts = () => (
  <>
    <TradeSheetHost />
    <WalletSheetHost />
    <InAppCheckoutHost />
    <PayReturnHost />
    <LoginPopupHost />
    <AffiliateCelebrationHost />
  </>
);
