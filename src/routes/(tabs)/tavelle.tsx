import { UnbuiltTab } from '@/features/tabs/UnbuiltTab';

export default function TavelleRoute() {
  return <UnbuiltTab name="tabs.tavelle" icon="dice" />;
}
