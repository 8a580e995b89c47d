import { UnbuiltTab } from '@/features/tabs/UnbuiltTab';

export default function ProfileRoute() {
  return <UnbuiltTab name="tabs.me" icon="profile" />;
}
