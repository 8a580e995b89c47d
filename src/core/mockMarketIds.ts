/** The sample markets' switch and ids, for code that lies below the samples themselves (`market/mockMarkets`). */
export const isMockMarketsEnabled = (): boolean => false;

export const MOCK_MARKET_IDS: readonly string[] = ['mi-pbks', 'btc-90k', 'csk-180', 'eth-4k', 'opener-50'];

export const isMockMarket = ({ id }: { id: string }): boolean =>
  isMockMarketsEnabled() && MOCK_MARKET_IDS.includes(id);
