/*
 * Opens one order for a signed-in user, who must come with both an order id and a market number.
 */
import { Redirect, useLocalSearchParams } from 'expo-router';

import { useIsAuthenticated } from '@/core/store/auth';
import { OrderDetailScreen } from '@/features/market-detail/orders/OrderDetailScreen';
import { MARKET_WHEN_INACTIVE_PARAM, PORTFOLIO_HREF, SIGN_IN_HREF } from '@/navigation/links';

/** A parameter that stands twice in the address comes as a list. */
const first = (value: string | string[] | undefined) => (Array.isArray(value) ? value[0] : value);

export default function OrderDetailRoute() {
  const params = useLocalSearchParams<Record<string, string | string[]>>();
  const isAuthenticated = useIsAuthenticated();
  const orderId = first(params.orderId);
  const marketNo = first(params.marketNo);
  // Sign-in is checked first, so a signed-out user with an incomplete address still goes to
  // sign-in and not to the portfolio.
  if (!isAuthenticated) return <Redirect href={SIGN_IN_HREF} />;
  if (!orderId || !marketNo) return <Redirect href={PORTFOLIO_HREF} />;
  // The flag is true for exactly "1"; "true", "0" or a missing parameter all give false.
  return (
    <OrderDetailScreen
      orderId={orderId}
      marketNo={marketNo}
      marketWhenInactive={first(params[MARKET_WHEN_INACTIVE_PARAM]) === '1'}
    />
  );
}
