import { AffiliateCelebrationHost } from '@/features/growth/celebration/AffiliateCelebrationHost';
import { LoginPopupHost } from '@/features/growth/popup/LoginPopupHost';
import { CopySubscribeSheetHost } from '@/features/social/copy/CopySubscribeSheetHost';
import { TradeSheetHost } from '@/features/trade/TradeSheetHost';
import { InAppCheckoutHost } from '@/features/wallet/pay/InAppCheckoutHost';
import { PayReturnHost } from '@/features/wallet/pay/PayReturnHost';
import { WalletSheetHost } from '@/features/wallet/sheet/WalletSheetHost';

import { LostAnswerHost } from './LostAnswerHost';

/** What opens over any screen, and tells how payments and changes without an answer end. */
export const SheetHosts = () => (
  <>
    <LostAnswerHost />
    <TradeSheetHost />
    <WalletSheetHost />
    <CopySubscribeSheetHost />
    <InAppCheckoutHost />
    <PayReturnHost />
    <LoginPopupHost />
    <AffiliateCelebrationHost />
  </>
);
