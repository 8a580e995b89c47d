/*
 * Lets the user say how long an unfilled order stands: until cancelled, until the market closes,
 * or until a chosen time. The choice itself lives in the trade sheet's contexts, read through
 * useTradeSheetData and changed through useTradeSheetActions. useExpiryPicker supplies both the
 * picker element and the function that opens it, and a picked time comes back through
 * setExpiresAt.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import Animated from 'react-native-reanimated';

import { formatStartsAt } from '@/market/mappers';
import { useRs } from '@/theme/theme';
import { usePressFade } from '@/ui/buttons/pressFeedback';
import { Switch } from '@/ui/controls/Switch';
import { lockWhile } from '@/ui/inputs/formLock';
import { SegmentedControl } from '@/ui/inputs/SegmentedControl';
import { Box, Card, LETTER_ROOM, Text } from '@/ui/primitives';

import type { ExpiryType } from './orderExpiry';
import { useTradeSheetActions, useTradeSheetData } from './tradeSheetContexts';
import { useExpiryPicker } from './useExpiryPicker';

/**
 * Made once for the module. Made during a render, it would be a new component type each time, and
 * React would mount the row afresh.
 */
const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

/** When an order that has not filled is taken back. */
export function TradeExpirationPanel() {
  const { t } = useTranslation();
  const { market, expirationEnabled, expiryType, expiresAt, submitting } = useTradeSheetData();
  const lock = lockWhile(submitting);
  const { setExpirationEnabled, setExpiryType, setExpiresAt } = useTradeSheetActions();
  // `picker` is rendered at the end of the card whatever type is chosen, because `choose` may call
  // pick before 'datetime' has been drawn.
  const { picker, ...expiry } = useExpiryPicker({
    expiresAt,
    closesAtIso: market.closesAtIso,
    onPick: setExpiresAt,
  });

  // One locked function for both ways in, the segment and the row, so neither gets round the lock
  // while the order is being submitted.
  const pick = lock(expiry.pick);
  // Switching off also clears the details. After a custom time, off and on again shows 'gtc' with
  // no time, not the old date.
  const toggle = (on: boolean) => {
    setExpirationEnabled(on);
    if (on) return;
    setExpiryType('gtc');
    setExpiresAt(null);
  };
  // Asks for a time at once only if there is none. Changing to another type leaves expiresAt
  // alone, so coming back to 'datetime' shows the earlier time, and the row is there to change it.
  const choose = (type: ExpiryType) => {
    setExpiryType(type);
    if (type === 'datetime' && !expiresAt) pick();
  };
  return (
    <Card padding="cardPadding" gap="space3">
      <Box flexDirection="row" alignItems="center" gap="space3">
        <Box flex={1} gap="space1">
          <Text variant="labelBold">{t('trading.setExpiration')}</Text>
          <Text variant="note">{t('trading.setExpirationInfo')}</Text>
        </Box>
        <Switch
          value={expirationEnabled}
          onValueChange={toggle}
          accessibilityLabel={t('trading.setExpiration')}
        />
      </Box>
      {expirationEnabled && (
        <SegmentedControl
          accent
          value={expiryType}
          onChange={choose}
          options={[
            { value: 'gtc', label: t('trading.gtc') },
            { value: 'market_close', label: t('trading.marketClose') },
            { value: 'datetime', label: t('trading.customDateShort') },
          ]}
        />
      )}
      {expirationEnabled && expiryType === 'datetime' && <ExpiryRow expiresAt={expiresAt} onPress={pick} />}
      {picker}
    </Card>
  );
}

function ExpiryRow({ expiresAt, onPress }: { expiresAt: string | null; onPress: () => void }) {
  const { t } = useTranslation();
  const rs = useRs();
  // The style is split off because it belongs in the style list, after the fixed layout. The rest
  // goes onto the pressable as props.
  const { animatedStyle, ...press } = usePressFade(0.7);
  return (
    <AnimatedPressable
      role="button"
      aria-label={t('trading.changeDate')}
      hitSlop={4}
      onPress={onPress}
      {...press}
      style={[
        {
          flexDirection: 'row',
          alignItems: 'center',
          justifyContent: 'space-between',
          gap: rs(12),
          minHeight: rs(36),
        },
        animatedStyle,
      ]}
    >
      <Text variant="caption" flexShrink={0}>
        {t('trading.expires')}
      </Text>
      <Box flexDirection="row" alignItems="center" gap="space2" flexShrink={1}>
        <Text
          variant="labelStrong"
          fontVariant={['tabular-nums']}
          flexShrink={1}
          numberOfLines={1}
          {...LETTER_ROOM}
        >
          {formatStartsAt(expiresAt) ?? t('trading.customDate')}
        </Text>
        <Text variant="labelStrong" color="secondary600" flexShrink={0}>
          {t('trading.change')}
        </Text>
      </Box>
    </AnimatedPressable>
  );
}
