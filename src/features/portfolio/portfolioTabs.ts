export const PORTFOLIO_TABS = ['positions', 'closed'] as const;
export type PortfolioTabId = (typeof PORTFOLIO_TABS)[number];

/** Names the part of the portfolio that a link from outside opens. */
export const PORTFOLIO_TAB_PARAM = 'tab';

export const parsePortfolioTabParam = (value: unknown): PortfolioTabId | null =>
  PORTFOLIO_TABS.find((tab) => tab === value) ?? null;
