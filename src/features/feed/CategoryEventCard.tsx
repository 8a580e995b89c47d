/*
 * Draws one event as a card that can be pressed: picture, hot tag, live mark, kind and title on
 * top, figures below. The card passes the same event row down to the tile and the figures, which
 * pick and format their own fields. Nothing is fetched or kept here, so what is shown follows from
 * the props, the theme and the language.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { eventHotTag, hotTagLabelKey } from '@/market/categoryList';
import { formatEventType, formatEventWhen, mapEventStatus } from '@/market/mappers';
import { formatInrVolume } from '@/market/money';
import type { EventRow } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';
import { HomeCategoryGlyph, homeCategoryGlyphName } from '@/ui/badges/HomeCategoryGlyph';
import { StatusPill } from '@/ui/badges/StatusPill';
import { Picture } from '@/ui/Picture';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { matchFormatFromMetadata } from './eventMarketList';

interface Props {
  event: EventRow;
  /**
   * The card is memoised by shallow comparison, so a function made anew on every render of the
   * parent makes the card render again too.
   */
  onPress: () => void;
  /** As high as its neighbours in a row of cards, with the footers in line. */
  fill?: boolean;
}

/** One event of a topic with its figures. */
export const CategoryEventCard = memo(function CategoryEventCard({ event, onPress, fill = false }: Props) {
  const { t } = useTranslation();
  const hotTag = eventHotTag(event);
  // Empty parts are dropped before joining, so a missing match format leaves no stray dot between
  // or after the words.
  const about = [formatEventType(event.eventType), matchFormatFromMetadata(event.metadata)].filter(Boolean);
  // With fill the pressable takes its share of the row and the box inside grows to its full
  // height. Both are needed: growing the outer one alone would leave the border around the
  // content's own height.
  return (
    <Pressable role="button" onPress={onPress} style={fill && { flex: 1 }}>
      <Box
        flexGrow={fill ? 1 : undefined}
        padding="space3"
        gap="space3"
        borderWidth={1}
        borderColor="borderDefault"
        borderRadius="lg"
        backgroundColor="surfaceCard"
      >
        <Box flexDirection="row" gap="space3">
          <EventTile event={event} />
          <Box flex={1} minWidth={0} gap="space1">
            <Box flexDirection="row" alignItems="center" style={{ gap: 6 }}>
              {hotTag && (
                <Box flexShrink={0}>
                  <StatusPill kind="hot" compact>
                    {t(hotTagLabelKey(hotTag))}
                  </StatusPill>
                </Box>
              )}
              {mapEventStatus(event.status) === 'live' && <LiveMark />}
              <Text
                variant="microStrong"
                color="textSecondary"
                textTransform="uppercase"
                letterSpacing={0.4}
                flexShrink={1}
                {...LETTER_ROOM}
                numberOfLines={1}
              >
                {about.join(' · ')}
              </Text>
            </Box>
            <Text variant="cardTitle" {...LETTER_ROOM} numberOfLines={3}>
              {event.title}
            </Text>
          </Box>
        </Box>
        <EventFigures event={event} />
      </Box>
    </Pressable>
  );
});

/**
 * The picture and its fallback have the same side and corner, so the text beside them doesn't move
 * when one takes the other's place. An event type without a glyph of its own gets the general
 * markets icon.
 */
function EventTile({ event }: { event: EventRow }) {
  const rs = useRs();
  const { colors, borderRadii } = useTheme();
  const glyph = homeCategoryGlyphName(event.eventType);
  // Measured once for the tile, and the glyph is 0.55 of it: a side of 38 gives a glyph of 20.9.
  const side = rs(38);
  return (
    <Picture
      uri={event.bannerUrl}
      style={{ width: side, height: side, borderRadius: borderRadii.md }}
      fallback={
        <Box
          width={side}
          height={side}
          alignItems="center"
          justifyContent="center"
          borderRadius="md"
          backgroundColor="secondary600"
        >
          {glyph ? (
            <HomeCategoryGlyph name={glyph} size={side * 0.55} color={colors.textOnMedia} />
          ) : (
            <Icon name="markets" size={side * 0.55} color="textOnMedia" />
          )}
        </Box>
      }
    />
  );
}

/**
 * Doesn't shrink, so in a narrow card the line with the event's kind beside it is the one to be
 * cut.
 */
function LiveMark() {
  const { t } = useTranslation();
  return (
    <Box flexDirection="row" alignItems="center" flexShrink={0} gap="space1">
      <Box width={5} height={5} borderRadius="full" backgroundColor="no500" />
      <Text
        variant="microStrong"
        color="no500"
        letterSpacing={0.4}
        textTransform="uppercase"
        {...LETTER_ROOM}
      >
        {t('explore.live')}
      </Text>
    </Box>
  );
}

/** The day is told by the order of the cards; there is room for the time alone. */
const timeOf = (when: string) => when.split(' at ').at(-1) ?? when;

/**
 * The automatic top margin takes up the spare height of a filled card and pushes the figures to
 * its bottom edge, which is what brings the footers of neighbouring cards into line. Without spare
 * height it does nothing.
 */
function EventFigures({ event }: { event: EventRow }) {
  const { t } = useTranslation();
  const rs = useRs();
  // The fallbacks act on null and undefined alone: a tradeVolume of 0 is shown as it is and
  // doesn't give way to tradeAmount. The time is the part after the last " at "; a text without
  // one is shown whole.
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space3"
      paddingTop="space2"
      borderTopWidth={1}
      borderColor="surfaceDivider"
      style={{ marginTop: 'auto' }}
    >
      <Figure label={t('event.statMarkets')} value={String(event.marketCount ?? 0)} />
      <Figure label={t('event.statVolume')} value={formatInrVolume(event.tradeVolume ?? event.tradeAmount)} />
      <Figure label={t('event.closes')} value={timeOf(formatEventWhen(event.endsAt ?? event.startsAt))} />
      <Box flexDirection="row" alignItems="center" flexShrink={0}>
        <Text variant="captionStrong" color="secondary600">
          {t('common.view')}
        </Text>
        <Icon name="chevRight" size={rs(14)} stroke={2} color="secondary600" />
      </Box>
    </Box>
  );
}

/**
 * The figures share the width left by the link at the end, which keeps its size. With a minimum
 * width of 0 a long label or value is cut to one line and can't push the link out of the card.
 */
const Figure = ({ label, value }: { label: string; value: string }) => (
  <Box flexGrow={1} flexShrink={1} minWidth={0}>
    <Text variant="micro" color="textSecondary" textTransform="uppercase" {...LETTER_ROOM} numberOfLines={1}>
      {label}
    </Text>
    <Text variant="captionStrong" fontVariant={['tabular-nums']} {...LETTER_ROOM} numberOfLines={1}>
      {value}
    </Text>
  </Box>
);
