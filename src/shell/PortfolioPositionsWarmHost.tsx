import { useWarmPortfolioDashboard } from '@/api/usePortfolioDashboard';
import { usePortfolioWarmEnabled } from '@/core/store/ui';

/** Keeps the portfolio's figures at hand once the user has shown interest in them, whatever screen is open. */
export function PortfolioPositionsWarmHost() {
  useWarmPortfolioDashboard({ enabled: usePortfolioWarmEnabled() });
  return null;
}
