/** What the user's money adds up to, in rupees. */
import type { PortfolioEarnings } from '@/api/portfolio';
import { parseRupeeString, round2 } from '@/market/money';

export const computePortfolioValue = (buyingPower: number, onHold: number, currentValue: number) =>
  round2(buyingPower + onHold + currentValue);

/** The server's total, with the open positions as they stand now in place of its own figure for them. */
export const computeTradingTotal = ({ tradingPnl }: PortfolioEarnings, liveOpenPnl: number) =>
  parseRupeeString(tradingPnl.total) + liveOpenPnl - parseRupeeString(tradingPnl.markets.unrealized);
