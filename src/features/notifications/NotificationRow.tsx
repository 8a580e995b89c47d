/*
 * Draws one notification as a card to press, and a placeholder of the same build. Whether it is
 * unread follows from `readAt` alone and decides the border, the ground, the dot and the spoken
 * state. A press only hands the id to the parent; the look changes when the item comes back with
 * another `readAt`.
 */
import { useTranslation } from 'react-i18next';
import { Platform, Pressable } from 'react-native';

import type { InboxNotification } from '@/api/notifications';
import { useIsDarkAppearance, useRs } from '@/theme/theme';
import { IconTile } from '@/ui/badges/IconTile';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatNotifTime } from './formatNotifTime';
import { notifIconChip, resolveNotificationIcon, resolveNotificationTint } from './notificationLook';

interface Props {
  item: InboxNotification;
  /**
   * Gets the id, so a list can give the same function to all its rows.
   */
  onPress: (id: string) => void;
}

/**
 * No timer runs here: the time shown moves on only when the row is drawn again.
 */
export function NotificationRow({ item, onPress }: Props) {
  'use no memo'; // the time since then grows, and speaks the language of the moment
  const { t } = useTranslation();
  const rs = useRs();
  const dotColor = useIsDarkAppearance() ? 'secondary500' : 'secondary600';
  // Strictly null: any other value, even an empty one, counts as read.
  const isUnread = item.readAt === null;
  // The tint is the key into the table of chips, so every tint that can be resolved needs an entry
  // there; without one, reading its colours below would throw.
  const chip = notifIconChip[resolveNotificationTint(item)];
  // Used in two places. On the phone it stands in the card's label between title and body: title
  // A, state S and body B are read as "A. S B". In a browser it is the dot's label, and as a read
  // item has no dot, nothing is said of its state there.
  const state = t(isUnread ? 'profile.notifUnread' : 'profile.notifRead');

  // The label on the phone takes the place of the texts inside, so whatever is added to the card
  // must be added to it as well to be heard. The time isn't part of it.
  return (
    <Pressable
      role="button"
      // In a browser its own words name it, with the dot's.
      aria-label={Platform.OS === 'web' ? undefined : `${item.title}. ${state} ${item.body}`}
      accessibilityState={{ selected: isUnread }} // the phone's reader alone has this for a button
      onPress={() => onPress(item.id)}
      style={({ pressed }) => ({ minHeight: rs(44), opacity: pressed ? 0.7 : 1 })}
    >
      <Box
        flexDirection="row"
        gap="space3"
        borderRadius="lg"
        borderWidth={1}
        borderColor={isUnread ? 'secondary100' : 'borderDefault'}
        backgroundColor={isUnread ? 'secondary50' : 'surfaceCard'}
        style={{ padding: rs(14) }}
      >
        <IconTile
          icon={resolveNotificationIcon(item)}
          color={chip.icon}
          ground={chip.background}
          size={38}
          iconSize={18}
          stroke={2}
          radius="md"
        />
        <Box flex={1} minWidth={0} gap="space1">
          <Box flexDirection="row" gap="space2">
            <Text variant="labelStrong" flex={1}>
              {item.title}
            </Text>
            {/* As high as the title's first line. */}
            <Box flexDirection="row" alignItems="center" gap="space2" height={rs(18)}>
              <Text variant="footnote" fontVariant={['tabular-nums']} {...LETTER_ROOM}>
                {formatNotifTime(item.createdAt)}
              </Text>
              {isUnread && (
                <Box
                  role="img"
                  aria-label={state}
                  width={rs(8)}
                  height={rs(8)}
                  borderRadius="full"
                  backgroundColor={dotColor}
                />
              )}
            </Box>
          </Box>
          {item.body && <Text variant="caption">{item.body}</Text>}
        </Box>
      </Box>
    </Pressable>
  );
}

/**
 * Repeats the row's padding, border, gaps and 38-wide tile, so that little moves when the real row
 * takes its place. The colours are those of a read row. Keep it in step when the row's measures
 * change.
 */
export function NotificationRowSkeleton() {
  const rs = useRs();
  return (
    <Box
      flexDirection="row"
      gap="space3"
      borderRadius="lg"
      borderWidth={1}
      borderColor="borderDefault"
      backgroundColor="surfaceCard"
      style={{ padding: rs(14) }}
    >
      <SkeletonBlock width={rs(38)} height={rs(38)} />
      <Box flex={1} gap="space2">
        <Box flexDirection="row" justifyContent="space-between">
          <SkeletonBlock width="55%" height={rs(13)} />
          <SkeletonBlock width={rs(42)} height={rs(10)} />
        </Box>
        <SkeletonBlock width="80%" height={rs(12)} />
      </Box>
    </Box>
  );
}
