/*
 * Draws one alert channel as a settings row with a status pill, text actions and a switch. It
 * holds no state: the status in `row` decides what is shown and what can be pressed, and every
 * press leaves through a callback, so the row changes only when the parent passes new props. Until
 * `isKnown` is true, the pill and the connect action stay away.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { NotificationChannel } from '@/api/channels';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { SettingsRowIcon } from '@/ui/cards/SettingsMenuRow';
import { Switch } from '@/ui/controls/Switch';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

/**
 * Looked up as `PILLS[status]`, so each status needs an entry here. A 'pending' row, for example,
 * gets warning700 ink on warning50.
 */
const PILLS = {
  linked: { label: 'settings.statusLinked', ink: 'yes700', ground: 'yes50' },
  pending: { label: 'settings.statusPending', ink: 'warning700', ground: 'warning50' },
  unlinked: { label: 'settings.statusUnlinked', ink: 'textSecondary', ground: 'neutral100' },
} as const;

/**
 * Takes the place of the connect label while a channel is pending, so it needs one text per
 * channel name.
 */
const WAITING = { email: 'settings.emailWaiting', telegram: 'settings.telegramWaiting' } as const;

interface Props {
  icon: IconName;
  label: string;
  /**
   * `enabled` counts only together with a linked status: an unlinked row with `enabled` true still
   * shows its switch off and disabled.
   */
  row: NotificationChannel;
  /** Until the servers have said how it stands, the row says nothing of it either. */
  isKnown: boolean;
  subtitle: string;
  isLast?: boolean;
  onToggle: (enabled: boolean) => void;
  /**
   * Called from unlinked and from pending rows alike, so the handler has to cope with a link that
   * is already on its way.
   */
  onConnect: () => void;
  /**
   * When it is left out, a linked row offers unlinking alone.
   */
  onOpenBot?: () => void;
  onUnlink: () => void;
}

/** One way to get the alerts: how it stands, and what can be done about it. */
export function ChannelRow({
  icon,
  label,
  row: { channel, status, enabled },
  isKnown,
  subtitle,
  isLast = false,
  onToggle,
  onConnect,
  onOpenBot,
  onUnlink,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const isLinked = status === 'linked';
  const pill = PILLS[status];
  return (
    <Box
      flexDirection="row"
      paddingTop="space3"
      paddingHorizontal="cardPadding"
      borderBottomWidth={isLast ? 0 : 1}
      borderColor="neutral100"
      style={{ gap: rs(14) }}
    >
      <SettingsRowIcon name={icon} />
      <Box flex={1} minWidth={0}>
        <Box flexDirection="row" flexWrap="wrap" alignItems="center" columnGap="space2" rowGap="space1">
          <Text variant="label" color="textPrimary">
            {label}
          </Text>
          {isKnown && (
            <Box paddingHorizontal="space2" borderRadius="full" backgroundColor={pill.ground}>
              <Text variant="microStrong" color={pill.ink} {...LETTER_ROOM}>
                {t(pill.label)}
              </Text>
            </Box>
          )}
        </Box>
        <Text variant="caption">{subtitle}</Text>
        <Box flexDirection="row" flexWrap="wrap" columnGap="space4" style={{ minHeight: rs(44) }}>
          {isLinked && onOpenBot && <Action label={t('settings.telegramOpen')} onPress={onOpenBot} />}
          {isLinked && <Action label={t('settings.unlink')} color="no700" of={label} onPress={onUnlink} />}
          {isKnown && !isLinked && (
            <Action
              label={t(status === 'pending' ? WAITING[channel] : 'settings.connect')}
              of={status === 'pending' ? undefined : label}
              onPress={onConnect}
            />
          )}
        </Box>
      </Box>
      <Switch
        value={isLinked && enabled}
        disabled={!isLinked}
        accessibilityLabel={label}
        onValueChange={onToggle}
      />
    </Box>
  );
}

interface ActionProps {
  label: string;
  /** Told to those who hear the action without seeing its row. */
  of?: string;
  color?: ColorToken;
  onPress: () => void;
}

/**
 * With label 'Unlink' and `of` 'Email' a screen reader gets 'Unlink, Email', which tells apart the
 * same action in two rows; without `of` it gets the bare label. The minimum of 44 scaled units
 * each way keeps a short word easy to hit.
 */
function Action({ label, of, color = 'brand600', onPress }: ActionProps) {
  const rs = useRs();
  return (
    <Pressable
      role="button"
      aria-label={of ? `${label}, ${of}` : label}
      onPress={onPress}
      style={{ minWidth: rs(44), minHeight: rs(44), justifyContent: 'center' }}
    >
      <Text variant="labelStrong" color={color}>
        {label}
      </Text>
    </Pressable>
  );
}
