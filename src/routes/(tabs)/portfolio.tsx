import { UnbuiltTab } from '@/features/tabs/UnbuiltTab';

export default function PortfolioRoute() {
  return <UnbuiltTab name="tabs.portfolio" icon="portfolio" />;
}
