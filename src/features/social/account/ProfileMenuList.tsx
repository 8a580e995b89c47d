/*
 * Draws the menu entries in the order given, one pressable row each, and decides on a press where
 * the entry leads. Labels arrive as translation keys and are resolved here, so a change of
 * language needs no new items.
 */
import { useTranslation } from 'react-i18next';
import { Linking, Pressable } from 'react-native';

import { appPath } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { Box, Card } from '@/ui/primitives';

import type { ProfileMenuItem } from './profileMenu';
import { LeadsOn, TileRow } from './TileRow';

/** The ways to the account's other screens. */
export function ProfileMenuList({ items }: { items: readonly ProfileMenuItem[] }) {
  const { t } = useTranslation();
  const { push } = useNavigationGuard();
  // An entry's own action wins over its address. Addresses that start with "http" go to the
  // system, others are pushed as pages through the navigation guard, and an entry with neither
  // does nothing.
  const open = ({ href, onPress }: ProfileMenuItem) => {
    if (onPress) onPress();
    else if (href?.startsWith('http')) Linking.openURL(href).catch(() => {}); // no app for it: nothing to tell
    else if (href) push(appPath(href));
  };
  return (
    <Card style={{ padding: 0 }}>
      {items.map((item, at) => (
        <Pressable key={item.id} role="button" onPress={() => open(item)}>
          <Box
            paddingVertical="space3"
            paddingHorizontal="space4"
            borderBottomWidth={at < items.length - 1 ? 1 : 0}
            borderColor="neutral100"
          >
            <TileRow {...item} title={t(item.labelKey)} subtitle={t(item.subtitleKey)}>
              <LeadsOn />
            </TileRow>
          </Box>
        </Pressable>
      ))}
    </Card>
  );
}
