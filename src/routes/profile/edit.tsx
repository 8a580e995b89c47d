/*
 * Gives the profile editing screen its address and passes it nothing.
 */
import { EditProfileScreen } from '@/features/social/edit/EditProfileScreen';

export default function EditProfileRoute() {
  return <EditProfileScreen />;
}
