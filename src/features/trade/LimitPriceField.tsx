import * as Haptics from 'expo-haptics';
import {
  type ComponentProps,
  createContext,
  type Ref,
  use,
  useEffect,
  useImperativeHandle,
  useMemo,
  useState,
} from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard, Platform, Pressable, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { showAppAlert } from '@/core/show';
import { useStableCallback } from '@/core/useStableCallback';
import { formatInrPrice, formatSharePrice } from '@/market/money';
import type { PriceTick } from '@/market/types';
import { useReducedMotion } from '@/theme/motion';
import { useRs } from '@/theme/theme';
import { GameSlider } from '@/ui/controls/GameSlider';
import { sanitizePriceText } from '@/ui/controls/sanitizePriceText';
import { Box, Icon, Text } from '@/ui/primitives';

import { type RadialScrub, snapLimitPrice, startRadialScrub, turnRadialScrub } from './limitPrice';
import { type FieldHandle, NumberInput, useNumberField } from './NumberInput';
import { StepButton } from './StepButton';

const HOLD_MS = 350;
const DRIFT_PX = 12; // more of it while holding is a scroll

interface Props {
  value: number;
  priceTick: PriceTick;
  /** The order is on its way, and `onChange` does nothing. */
  isSending?: boolean;
  onChange: (price: number) => void;
  onEmpty?: (isEmpty: boolean) => void;
  ref?: Ref<FieldHandle>;
}

/** The price of a limit order: typed, moved by one step, or held and turned like a dial. */
export function LimitPriceField({ value, priceTick, isSending = false, onChange, onEmpty, ref }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const [focused, setFocused] = useState(false);
  // Taken at every key: a tap on the confirm button must find the total of the price that is on screen.
  const field = useNumberField({
    value,
    format: formatSharePrice,
    sanitize: (next, before) => sanitizePriceText(next, priceTick.max, before),
    parse: (typed) => {
      const price = Number.parseFloat(typed);
      return Number.isNaN(price) ? null : snapLimitPrice(price, priceTick);
    },
    isSending,
    onChange,
    onEmpty,
  });
  const { text, commit } = field;
  useImperativeHandle(ref, () => ({ commitLatest: commit }));

  const step = (by: number) => onChange(snapLimitPrice((commit() ?? value) + by * priceTick.step, priceTick));
  const lower = useStableCallback(() => step(-1));
  const raise = useStableCallback(() => step(1));

  const { scrubbing, pan, typing } = useRadialScrub(value, priceTick, isSending, onChange);
  const entry: PriceEntryProps = {
    value: text,
    editable: !scrubbing,
    accessibilityState: { selected: scrubbing }, // for the phone's reader
    onFocus: () => {
      typing.set(true);
      setFocused(true);
      onChange(value); // from here on it is the user's price, and the total stays with it
    },
    onChangeText: field.onChangeText,
    onBlur: () => {
      typing.set(false);
      setFocused(false);
      commit();
    },
  };

  return (
    <View style={{ gap: rs(10) }}>
      <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space3">
        <Box flexDirection="row" alignItems="center" gap="space1" flexShrink={1}>
          <Text variant="bodyStrong" flexShrink={1} numberOfLines={2}>
            {t('trading.limitPrice')}
          </Text>
          <Pressable
            role="button"
            aria-label={t('trading.limitPriceScrubInfoTitle')}
            accessibilityHint={t('trading.limitPriceScrubHint')}
            hitSlop={12}
            onPress={() =>
              showAppAlert(t('trading.limitPriceScrubInfoTitle'), t('trading.limitPriceScrubInfoBody'))
            }
          >
            <Icon name="info" size={16} color="textSecondary" />
          </Pressable>
        </Box>
        <Box
          flexDirection="row"
          alignItems="center"
          flexShrink={0}
          width="60%"
          minWidth={rs(168)}
          maxWidth={rs(240)}
          height={rs(40)}
          paddingHorizontal="space1"
          borderRadius="md"
          borderWidth={1}
          borderColor={scrubbing || focused ? 'borderFocus' : 'borderDefault'}
          backgroundColor="surfaceCard"
        >
          <StepButton
            icon="minus"
            size={36}
            accessibilityLabel={t('trading.decreasePrice')}
            onPress={lower}
          />
          <EntryContext value={entry}>
            <GestureDetector gesture={pan}>
              <View style={FILL}>
                <PriceEntry />
              </View>
            </GestureDetector>
          </EntryContext>
          <StepButton icon="plus" size={36} accessibilityLabel={t('trading.increasePrice')} onPress={raise} />
        </Box>
      </Box>
      {scrubbing && (
        <View style={{ paddingTop: rs(8), pointerEvents: 'none' }}>
          <GameSlider
            large
            haptic={false}
            value={value}
            {...priceTick}
            onChange={onChange}
            labels={[formatInrPrice(priceTick.min), formatInrPrice(priceTick.max)]}
            accessibilityLabel={t('trading.limitPrice')}
          />
        </View>
      )}
    </View>
  );
}

type PriceEntryProps = Omit<ComponentProps<typeof NumberInput>, 'value'> & { value: string };

/** Past the gesture, which would be set up anew with each price if that were handed through it. */
const EntryContext = createContext<PriceEntryProps>({ value: '' });
const FILL = { flex: 1, height: '100%' } as const;

function PriceEntry() {
  const { t } = useTranslation();
  const rs = useRs();
  const entry = use(EntryContext);
  return (
    <>
      <CurrencySign before={entry.value} />
      <NumberInput
        keyboardType="decimal-pad"
        placeholder="0.00"
        aria-label={t('trading.limitPrice')}
        accessibilityHint={t('trading.limitPriceScrubHint')}
        {...entry}
        style={{ textAlign: 'center', paddingLeft: rs(SIGN_WIDTH) }}
      />
    </>
  );
}

const SIGN_WIDTH = 11;

/** Stands right before a centred text, as wide as that may be. */
function CurrencySign({ before }: { before: string }) {
  const rs = useRs();
  const look = { fontFamily: 'Inter_700Bold', fontSize: rs(15), maxFontSizeMultiplier: 1.3 } as const;
  return (
    <Box
      position="absolute"
      top={0}
      bottom={0}
      left={0}
      right={0}
      flexDirection="row"
      alignItems="center"
      justifyContent="center"
      aria-hidden
      style={{ pointerEvents: 'none' }}
    >
      <Text {...look} color="textPrimary" width={rs(SIGN_WIDTH)}>
        ₹
      </Text>
      <Text {...look} color="transparent" fontVariant={['tabular-nums']}>
        {before || '0.00'}
      </Text>
    </Box>
  );
}

/** The price held for a moment and then turned by circling the finger around the press point. */
function useRadialScrub(
  value: number,
  tick: PriceTick,
  isSending: boolean,
  onChange: (price: number) => void,
) {
  const still = useReducedMotion();
  const [scrubbing, setScrubbing] = useState(false);
  const latest = useSharedValue(value);
  const scrub = useSharedValue<RadialScrub | null>(null);
  const typing = useSharedValue(false);
  const wasTyping = useSharedValue(false);
  useEffect(() => latest.set(value), [value, latest]);

  // Its identity counts: another gesture is attached anew, and prices change ten times a second.
  const pan = useMemo(() => {
    const begin = (price: number) => {
      Keyboard.dismiss(); // a mouse gives the field the focus as it presses
      // And a browser would drag the selected text away, and end the gesture.
      if (Platform.OS === 'web') globalThis.getSelection()?.removeAllRanges();
      setScrubbing(true);
      onChange(price); // the mark moves on without it
      if (!still) void Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Medium).catch(() => {});
    };
    const report = (price: number) => {
      onChange(price);
      if (!still) void Haptics.selectionAsync().catch(() => {});
    };
    return Gesture.Pan()
      .withTestId('scrub')
      .enabled(!isSending)
      .activateAfterLongPress(HOLD_MS)
      .failOffsetY([-DRIFT_PX, DRIFT_PX])
      .onBegin(() => wasTyping.set(typing.get()))
      .onStart(() => {
        if (wasTyping.get()) return; // a long press in a text being typed selects in it
        scrub.set(startRadialScrub(latest.get()));
        scheduleOnRN(begin, latest.get());
      })
      .onUpdate(({ translationX, translationY }) => {
        const before = scrub.get();
        if (!before) return;
        const after = turnRadialScrub(before, translationX, translationY, tick);
        scrub.set(after);
        if (after.price !== before.price) scheduleOnRN(report, after.price);
      })
      .onFinalize(() => {
        if (!scrub.get()) return;
        scrub.set(null);
        scheduleOnRN(setScrubbing, false);
      });
  }, [tick, isSending, onChange, still, latest, scrub, typing, wasTyping]);
  return { scrubbing, pan, typing };
}
