/** A channel as its card shows it, and the parts of which the card is made. */
import SquarePlay from 'lucide-react-native/icons/square-play';
import { Fragment, memo, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';

import type { YoutubeChannel } from '@/api/sports';
import { useRs, useTheme } from '@/theme/theme';
import { Picture } from '@/ui/Picture';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { CardButton } from '../CardButton';
import { CardGradient } from '../CardGradient';
import { useYoutubeCardPalette } from './useYoutubeCardPalette';
import { formatCompactCount, youtubeCategoryKey } from './youtubeFormats';

/**
 * The frame paints the gradient first and the children after it, so the content stays on top, and
 * the hidden overflow cuts the gradient off at the rounded corners. Pass an id that differs from
 * card to card, as the channel's own does, because it becomes part of the gradient's id.
 */
export function YouTubeChannelFrame({ id, children }: { id: string; children: ReactNode }) {
  const { border, gradStart, gradEnd } = useYoutubeCardPalette();
  return (
    <Box
      padding="cardPadding"
      gap="space3"
      borderWidth={1}
      borderRadius="lg"
      overflow="hidden"
      style={{ borderColor: border }}
    >
      <CardGradient id={`youtube-channel-grad-${id}`} start={gradStart} end={gradEnd} />
      {children}
    </Box>
  );
}

interface SummaryProps {
  channel: YoutubeChannel;
  /** At the end of the first row. */
  trailing?: ReactNode;
}

/**
 * Two rows in a fragment, without a box around them: the space between the rows comes from the
 * parent, as with the gap of YouTubeChannelFrame. Rendered outside such a parent, the rows would
 * touch.
 */
export function YouTubeChannelSummary({ channel, trailing }: SummaryProps) {
  const { t } = useTranslation();
  const rs = useRs();
  const colors = useYoutubeCardPalette();
  // When no key comes back, the badge is left out, so no translation is looked up for a category
  // without a name.
  const category = youtubeCategoryKey(channel.category);
  // Scaled once and used for width, height and, halved, the radius, so the picture stays a circle
  // on every screen: a side of 64 gets a radius of 32.
  const side = rs(64);
  // The order here is the order on the screen. Each label is also the React key of its column, so
  // the three translations must differ from one another.
  const stats = [
    {
      icon: <Icon name="users" {...statIcon(rs)} />,
      of: channel.subscriberCount,
      label: t('youtube.subscribers'),
    },
    { icon: <Icon name="eye" {...statIcon(rs)} />, of: channel.viewCount, label: t('youtube.totalViews') },
    { icon: <PlayIcon {...statIcon(rs)} />, of: channel.videoCount, label: t('youtube.videos') },
  ];
  return (
    <>
      <Box flexDirection="row" alignItems="center" gap="space3">
        <View
          style={{
            width: side,
            height: side,
            flexShrink: 0,
            borderRadius: side / 2,
            overflow: 'hidden',
            backgroundColor: colors.chip,
          }}
        >
          <Picture uri={channel.avatarUrl} />
        </View>
        <Box flex={1} minWidth={0} gap="space1" alignItems="flex-start">
          <Text variant="h3" {...LETTER_ROOM} numberOfLines={1}>
            {channel.name}
          </Text>
          {channel.handle && (
            <Text variant="caption" {...LETTER_ROOM} numberOfLines={1}>
              {channel.handle}
            </Text>
          )}
          {category && (
            <Box
              borderWidth={1}
              borderRadius="sm"
              paddingHorizontal="space2"
              maxWidth="100%"
              style={{ borderColor: colors.chipBorder, backgroundColor: colors.chip, paddingVertical: 2 }}
            >
              <Text variant="meta" {...LETTER_ROOM} numberOfLines={1}>
                {t(`youtube.category.${category}`)}
              </Text>
            </Box>
          )}
        </Box>
        {trailing}
      </Box>
      <Box flexDirection="row">
        {stats.map(({ icon, of, label }, at) => (
          <Fragment key={label}>
            {at > 0 && <View style={{ width: 1, backgroundColor: colors.divider }} />}
            <ChannelStat icon={icon} value={formatCompactCount(of)} label={label} />
          </Fragment>
        ))}
      </Box>
    </>
  );
}

/**
 * A plain function and not a hook, so the caller hands in its own scale. The const assertion keeps
 * the colour a literal theme name instead of a string. PlayIcon is given that colour as well but
 * doesn't read it.
 */
const statIcon = (rs: (px: number) => number) =>
  ({ size: rs(22), stroke: 1.5, color: 'textSecondary' }) as const;

/**
 * Lucide's icon is drawn with a colour value, not with the name of a theme colour, so
 * textSecondary is looked up here to match the two icons beside it.
 */
function PlayIcon({ size, stroke }: { size: number; stroke: number }) {
  const { colors } = useTheme();
  return <SquarePlay size={size} strokeWidth={stroke} color={colors.textSecondary} />;
}

/**
 * Equal flex with a minimum width of zero gives the columns the same width whatever their text; a
 * long label is cut to one line instead of pushing its neighbours aside.
 */
const ChannelStat = ({ icon, value, label }: { icon: ReactNode; value: string; label: string }) => (
  <Box
    flex={1}
    minWidth={0}
    flexDirection="row"
    alignItems="center"
    justifyContent="center"
    style={{ gap: 6 }}
  >
    {icon}
    <Box flexShrink={1} minWidth={0}>
      <Text variant="labelStrong" fontVariant={['tabular-nums']} numberOfLines={1}>
        {value}
      </Text>
      <Text variant="meta" {...LETTER_ROOM} numberOfLines={1}>
        {label}
      </Text>
    </Box>
  </Box>
);

interface Props {
  channel: YoutubeChannel;
  onPress: (channel: YoutubeChannel) => void;
}

/**
 * Memo compares the props by identity, so a card renders again when it gets a new channel object
 * or a new onPress. The button comes last in the frame, after the summary, and hands the whole
 * channel back, which leaves it to the parent to pick what it needs.
 */
export const YouTubeChannelCard = memo(function YouTubeChannelCard({ channel, onPress }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <YouTubeChannelFrame id={channel.channelId}>
      <YouTubeChannelSummary
        channel={channel}
        trailing={
          <Box flexDirection="row" alignItems="center" flexShrink={0}>
            <Text variant="captionStrong" color="textSecondary">
              {t('youtube.eventsCount', { count: channel.eventCount })}
            </Text>
            <Icon name="chevRight" size={rs(20)} color="textSecondary" />
          </Box>
        }
      />
      <CardButton label={t('youtube.openChannel', { name: channel.name })} onPress={() => onPress(channel)} />
    </YouTubeChannelFrame>
  );
});
