import { TradeSheetHost } from '@/features/trade/TradeSheetHost';

/** The sheets that open over any screen. */
export const SheetHosts = () => <TradeSheetHost />;
