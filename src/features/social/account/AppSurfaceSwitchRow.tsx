/*
 * Shows a row that switches the app to the given surface, stores that choice and opens its
 * screens. The way to opinion is open at once, while fantasy first needs a loaded profile with a
 * username. If the name is missing, a sheet asks for it, and saving it there completes the switch.
 */
import { useRouter } from 'expo-router';
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useMeProfile } from '@/api/useMeProfile';
import { hasUsername } from '@/api/username';
import { useToast } from '@/core/show';
import { useAppDispatch } from '@/core/store';
import { type AppSurface, setAppSurface } from '@/core/store/preferences';
import type { TextKey } from '@/i18n/types';
import { FANTASY_HREF, TABS_HREF } from '@/navigation/links';
import { Card } from '@/ui/primitives';
import type { SheetHandle } from '@/ui/sheets/VelunBottomSheetModal';

import { UsernameSetupSheet } from '../edit/UsernameSetupSheet';
import { LeadsOn, type TileLook, TileRow } from './TileRow';

interface Look extends TileLook {
  title: TextKey;
  subtitle: TextKey;
}

/**
 * Keyed by the surface the row leads to, not the one the user is on.
 */
const LOOKS: Record<AppSurface, Look> = {
  fantasy: {
    icon: 'trophy',
    iconBg: 'yes50',
    iconColor: 'yes700',
    title: 'fantasy.switchToFantasy',
    subtitle: 'fantasy.switchToFantasySubtitle',
  },
  opinion: {
    icon: 'markets',
    iconBg: 'brand50',
    iconColor: 'brand600',
    title: 'fantasy.switchToOpinion',
    subtitle: 'fantasy.switchToOpinionSubtitle',
  },
};

/** Leads to the other face of the app. Fantasy contests list their players by name, so nobody enters without one. */
export function AppSurfaceSwitchRow({ target }: { target: AppSurface }) {
  const { t } = useTranslation();
  const router = useRouter();
  const dispatch = useAppDispatch();
  const { show } = useToast();
  const { profile, refetch } = useMeProfile();
  const usernameSheet = useRef<SheetHandle>(null);
  const { title, subtitle, ...tile } = LOOKS[target];

  const switchOver = () => {
    dispatch(setAppSurface(target));
    // Replaces the present screen, so going back does not return to it on the surface just left.
    router.replace(target === 'fantasy' ? FANTASY_HREF : TABS_HREF);
  };
  const onPress = () => {
    // Without a profile nobody can tell whether a name exists, so the sheet stays closed: the
    // profile is fetched again, and the user has to press once more.
    if (target === 'opinion' || hasUsername(profile)) switchOver();
    else if (profile) usernameSheet.current?.present();
    else {
      void refetch();
      show(t('fantasy.profileUnavailable'), 'error');
    }
  };

  return (
    <>
      <Pressable role="button" onPress={onPress}>
        <Card>
          <TileRow {...tile} title={t(title)} subtitle={t(subtitle)}>
            <LeadsOn />
          </TileRow>
        </Card>
      </Pressable>
      {target === 'fantasy' && <UsernameSetupSheet ref={usernameSheet} onSaved={switchOver} />}
    </>
  );
}
