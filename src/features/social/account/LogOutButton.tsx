import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useAuthLoading } from '@/core/store/auth';
import { useLogOut } from '@/features/sign-in/useLogOut';
import { useRs } from '@/theme/theme';
import { Text } from '@/ui/primitives';

export function LogOutButton() {
  const { t } = useTranslation();
  const rs = useRs();
  const logOut = useLogOut();
  // The session's own flag: who leaves the tab and returns finds the sign-out still running.
  const signingOut = useAuthLoading();
  return (
    <Pressable
      role="button"
      aria-label={t('profile.logout')}
      disabled={signingOut}
      onPress={() => void logOut().catch(() => {})} // then the user is still here, and can try again
      style={{ minHeight: rs(44), justifyContent: 'center', opacity: signingOut ? 0.5 : 1 }}
    >
      <Text variant="labelBold" color="no700" textAlign="center">
        {t('profile.logout')}
      </Text>
    </Pressable>
  );
}
