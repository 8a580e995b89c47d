/*
 * Draws a header card for one market's notifications and, while it is expanded, their rows beneath
 * it. It holds no state of its own: a press on the header only calls the parent, which decides
 * whether the group opens, and a press on a row passes that row's id on.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useIsDarkAppearance, useRs } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import type { MarketGroup } from './notificationGroups';
import { NotificationRow } from './NotificationRow';

interface Props extends Pick<MarketGroup, 'marketTitle' | 'items' | 'hasUnread'> {
  /**
   * Owned by the parent. If it doesn't change this after `onToggle`, the group stays as it was.
   */
  expanded: boolean;
  onToggle: () => void;
  onItemPress: (id: string) => void;
}

/** What one market has had to tell in a day, folded up. */
export function MarketNotificationGroup({
  marketTitle,
  items,
  hasUnread,
  expanded,
  onToggle,
  onItemPress,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const isDark = useIsDarkAppearance();
  // Only a missing title falls back to the general words. The result is both seen in the header
  // and spoken in its label.
  const market = marketTitle ?? t('profile.marketNotifications');
  const count = items.length;
  // Names what a press will do, not the present state, so an open group gets the words for
  // collapsing. The state itself is told by `aria-expanded`.
  const action = expanded ? 'profile.notificationGroupCollapse' : 'profile.notificationGroupExpand';

  // The rows stand beside the header's Pressable and not inside it, so a press on a row doesn't
  // fold the group. In the header, a minimum width of 0 lets a long title shrink to one cut line
  // and leaves the chevron its room.
  return (
    <Box style={{ gap: rs(10) }}>
      <Pressable
        role="button"
        aria-label={t(action, { market, count })}
        aria-expanded={expanded}
        onPress={onToggle}
        style={({ pressed }) => ({ opacity: pressed ? 0.7 : 1 })}
      >
        <Box
          flexDirection="row"
          alignItems="center"
          gap="space3"
          minHeight={rs(58)}
          borderRadius="lg"
          borderWidth={1}
          borderColor={hasUnread ? 'secondary100' : 'borderDefault'}
          backgroundColor={hasUnread ? 'secondary50' : 'surfaceCard'}
          paddingVertical="space2"
          style={{ paddingHorizontal: rs(14) }}
        >
          <Box flex={1} minWidth={0}>
            <Text variant="labelStrong" numberOfLines={1} {...LETTER_ROOM}>
              {market}{' '}
            </Text>
            <Text variant="caption">{t('profile.notificationGroupCount', { count })}</Text>
          </Box>
          <Icon
            name={expanded ? 'chevUp' : 'chevDown'}
            size={rs(18)}
            color={isDark ? 'textPrimary' : 'textBody'}
          />
        </Box>
      </Pressable>
      {expanded && (
        <Box paddingLeft="space3" style={{ gap: rs(10) }}>
          {items.map((item) => (
            <NotificationRow key={item.id} item={item} onPress={onItemPress} />
          ))}
        </Box>
      )}
    </Box>
  );
}
