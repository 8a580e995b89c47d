/*
 * Lists the entries for profile, verification, point system and logging out, with the app version
 * below. The first three push a screen through the navigation guard; the last signs out by a small
 * hook that guards against repeated presses.
 */
import { useTranslation } from 'react-i18next';

import { holdOnce } from '@/api/changesUnderWay';
import { APP_VERSION } from '@/core/runningBuild';
import { useAuthLoading } from '@/core/store/auth';
import { useLogOut } from '@/features/sign-in/useLogOut';
import { FANTASY_POINTS_HREF } from '@/navigation/fantasyLinks';
import { EDIT_PROFILE_HREF, KYC_HREF } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { SettingsMenuRow } from '@/ui/cards/SettingsMenuRow';
import { Box, Card, Text } from '@/ui/primitives';

import { FantasyTabScreen } from '../tabs/FantasyTabScreen';

/** What the other tabs have no place for. */
export function FantasyMoreScreen() {
  const { t } = useTranslation();
  const { push } = useNavigationGuard();
  const logOut = useLogOutOnce();
  return (
    <FantasyTabScreen title={t('fantasy.more')}>
      <Box gap="space1">
        <Card style={{ padding: 0 }}>
          <SettingsMenuRow
            icon="profile"
            label={t('fantasy.profile')}
            onPress={() => push(EDIT_PROFILE_HREF)}
          />
          <SettingsMenuRow icon="shield" label={t('fantasy.verifyAccount')} onPress={() => push(KYC_HREF)} />
          <SettingsMenuRow
            icon="award"
            label={t('fantasy.pointSystem')}
            onPress={() => push(FANTASY_POINTS_HREF)}
          />
          <SettingsMenuRow icon="lockOpen" label={t('settings.logOut')} onPress={logOut} isLast />
        </Card>
        <Text variant="meta" color="textPlaceholder" textAlign="center" paddingTop="space2">
          {t('fantasy.version', { version: APP_VERSION })}
        </Text>
      </Box>
    </FantasyTabScreen>
  );
}

/** Nothing while a sign-out runs. */
function useLogOutOnce(): (() => void) | undefined {
  const logOut = useLogOut();
  // After a failure the user is still here, and can try again.
  const once = () => void holdOnce('signOut', logOut)?.catch(() => {});
  // Two guards work together here. The loading flag takes the handler away, but only from the next
  // render on; a second press before that still reaches holdOnce, which ties both to the one
  // 'signOut' key. A failed sign-out is swallowed at this point, so the press leaves no unhandled
  // rejection.
  return useAuthLoading() ? undefined : once;
}
