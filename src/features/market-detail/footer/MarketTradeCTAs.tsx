/*
 * Chooses what stands at the foot of a market's page: the trading row, a way to other markets, or
 * bare padding. The choice is made by `resolveFooterForm` from the market's data, the open orders
 * and the session.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';

import { useAuthFetchEnabled } from '@/core/store/auth';
import { TABS_HREF } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { Button } from '@/ui/buttons/Button';
import { Box } from '@/ui/primitives';

import { useMarketDetailDataContext, useMarketDetailShell } from '../marketDetailContexts';
import { FooterFrame } from './FooterFrame';
import { resolveFooterForm } from './footerForm';
import { TradingFooter } from './TradingFooter';
import { openOrderIdsOf } from './useCancelAll';

/** The foot of a market's page. */
export function MarketTradeCTAs() {
  const { footerPadBottom } = useMarketDetailShell();
  const data = useMarketDetailDataContext();
  const signedIn = useAuthFetchEnabled();
  // Collected once, so that the count which shapes the footer and the ids passed down to it agree.
  const openOrderIds = openOrderIdsOf(data.orders);
  // The spread comes first, so the two values given here win over fields of the same name in
  // `data`.
  const form = resolveFooterForm({ ...data, openOrders: openOrderIds.length, signedIn });
  const { showsTradeRow, showsStrip, showsTotals, isRealizedFlat } = form;
  // The padding is drawn in every case, even when a market is neither tradable nor settled.
  return (
    <FooterFrame>
      {showsTradeRow && <TradingFooter {...{ openOrderIds, showsStrip, showsTotals, isRealizedFlat }} />}
      {!showsTradeRow && data.isSettled && <ExploreMarkets />}
      <Box height={footerPadBottom} backgroundColor={data.isVoided ? undefined : 'surfaceCard'} />
    </FooterFrame>
  );
}

/** A settled market leads back to those that trade. */
function ExploreMarkets() {
  const { t } = useTranslation();
  const router = useRouter();
  // `replace` takes the settled market out of the history, so going back does not return to it.
  const { run } = useNavigationGuard();
  return (
    <Box paddingHorizontal="pageGutter" paddingTop="space3" backgroundColor="surfaceCard">
      <Button
        size="lg"
        title={`${t('market.exploreLiveMarkets')} →`}
        onPress={() => void run(() => router.replace(TABS_HREF))}
      />
    </Box>
  );
}
