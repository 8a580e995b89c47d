/*
 * Draws one event as a card: banner, a row with status and type, the title, and, where the display
 * settings ask for them, the time and the volume. Those two lines are built first and then set
 * into the card, which is wrapped in a pressable at the very end. The layout mode picks between
 * two shapes: a rail card puts time and volume side by side and gives the title two lines, a fluid
 * card stacks them and gives it three. No state is held here, and memo skips a draw while the
 * props are the same objects.
 */
import { memo } from 'react';
import { Pressable } from 'react-native';

import { formatEventType, formatEventWhen, mapEventStatus } from '@/market/mappers';
import { formatInrVolume } from '@/market/money';
import type { EventRow } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';

import { StatusPill } from '../badges/StatusPill';
import { Tag } from '../badges/Tag';
import { Box, Card, Icon, LETTER_ROOM, Text } from '../primitives';
import { BannerImage } from './BannerImage';
import { DEFAULT_CMS_RAIL_DISPLAY, type RailDisplay } from './railDisplay';

interface Props {
  event: Pick<
    EventRow,
    'status' | 'eventType' | 'title' | 'bannerUrl' | 'startsAt' | 'tradeVolume' | 'tradeAmount'
  >;
  display?: RailDisplay;
  layoutMode?: 'fluid' | 'rail';
  onPress?: () => void;
  /** On first touch, to fetch what the press will need. */
  onPressIn?: () => void;
}

/** One event with its picture. */
export const EventCard = memo(function EventCard({
  event,
  display = DEFAULT_CMS_RAIL_DISPLAY,
  layoutMode = 'fluid',
  onPress,
  onPressIn,
}: Props) {
  const { layout } = useTheme();
  const rs = useRs();
  const rail = layoutMode === 'rail';
  // A fluid card without a picture gets a lower banner, 72 before scaling against 100. A rail
  // ignores this value and takes one height from the theme, so its cards stay level whether or not
  // they have a picture.
  const fluidBanner = rs(event.bannerUrl ? 100 : 72);

  // False when switched off, which React draws as nothing. In a rail the box takes the free width
  // and so pushes the volume to the far end of the row.
  const when = display.showTimer && (
    <Box flexDirection="row" alignItems="center" flex={rail ? 1 : undefined} style={{ gap: 6 }}>
      <Icon name="clock" size={rs(14)} color="textSecondary" />
      <Text variant="meta" color="textSecondary" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
        {formatEventWhen(event.startsAt)}
      </Text>
    </Box>
  );
  // The amount steps in when the volume is null or undefined; a volume of zero is shown as zero.
  const volume = display.showVolume && (
    <Text variant="meta" color="textSecondary" fontVariant={['tabular-nums']} numberOfLines={1}>
      Volume {formatInrVolume(event.tradeVolume ?? event.tradeAmount)}
    </Text>
  );

  const card = (
    <Card
      variant="elevated"
      padding="cardPadding"
      overflow={rail ? undefined : 'hidden'}
      style={{ gap: rail ? rs(8) : layout.marketCardSectionGap }}
    >
      <BannerImage
        uri={event.bannerUrl}
        height={rail ? layout.eventCardBannerHeight : fluidBanner}
        borderRadius="md"
        style={!rail && { marginBottom: layout.marketCardSectionGap }}
      />
      <Box
        flexDirection="row"
        alignItems="center"
        minHeight={layout.marketCardMetaRowHeight}
        style={{ gap: 6 }}
      >
        <Box flexShrink={1}>
          <StatusPill kind={mapEventStatus(event.status)}>{event.status}</StatusPill>
        </Box>
        <Box flexShrink={1}>
          <Tag>{formatEventType(event.eventType)}</Tag>
        </Box>
      </Box>
      <Text variant="cardTitle" {...LETTER_ROOM} numberOfLines={rail ? 2 : 3}>
        {event.title}
      </Text>
      {rail && (display.showTimer || display.showVolume) ? (
        <Box flexDirection="row" alignItems="center" gap="space2">
          {when}
          {volume}
        </Box>
      ) : (
        <>
          {when}
          {volume}
        </>
      )}
    </Card>
  );
  // Without a press handler the bare card is returned, so it isn't announced as a button, and
  // onPressIn has no effect.
  return onPress ? (
    <Pressable role="button" onPress={onPress} onPressIn={onPressIn}>
      {card}
    </Pressable>
  ) : (
    card
  );
});
