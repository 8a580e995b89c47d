/*
 * Opens the email channel link screen and passes it nothing.
 */
import { EmailChannelLinkScreen } from '@/features/settings/channels/EmailChannelLinkScreen';

export default function EmailChannelLinkRoute() {
  return <EmailChannelLinkScreen />;
}
