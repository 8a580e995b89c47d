import { UnbuiltTab } from '@/features/tabs/UnbuiltTab';

export default function LeaderboardRoute() {
  return <UnbuiltTab name="tabs.ranks" icon="markets" />;
}
