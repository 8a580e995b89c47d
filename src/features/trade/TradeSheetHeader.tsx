/*
 * Draws the three choices that define an order and passes each press to the actions of the trade
 * sheet. The chosen values come back through the data context; nothing is kept in state here, so a
 * choice that the actions don't take is not shown as taken. Intent and order kind share
 * PillToggle, while the sides have buttons of their own that carry a price. A change of side first
 * settles the two number fields, a change of the other two first closes the keyboard.
 */
import { useTranslation } from 'react-i18next';
import { Keyboard, Pressable } from 'react-native';
import Animated from 'react-native-reanimated';

import type { TradeIntent } from '@/core/store/ui';
import { formatInrPrice } from '@/market/money';
import type { TradeSide } from '@/market/types';
import { useIsDarkAppearance, useRs, useTheme } from '@/theme/theme';
import { tradeActionColorKey } from '@/theme/variants';
import { pressOnSpace } from '@/ui/buttons/pressOnSpace';
import { usePressScale } from '@/ui/buttons/pressFeedback';
import { SideName } from '@/ui/controls/SideName';
import { sheetSectionEnter } from '@/ui/controls/sheetSectionEnter';
import { lockWhile } from '@/ui/inputs/formLock';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { OrderKind } from './orderFigures';
import {
  type SideOption,
  useTradeSheetActions,
  useTradeSheetData,
  useTradeSheetShell,
} from './tradeSheetContexts';

/**
 * Made once for the module: created during a render it would be a new component type each time,
 * and React would mount the buttons anew. The plain Pressable could not take the animated style.
 */
const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

/** What the order does: buy or sell, at market or at a limit, and which side. */
export function TradeSheetHeader() {
  const { t } = useTranslation();
  const { enterDuration, reduceMotion, parts } = useTradeSheetShell();
  const { setSide, setIntent, setOrderKind } = useTradeSheetActions();
  const { side, intent, orderKind, sideOptions, submitting } = useTradeSheetData();
  const lock = lockWhile(submitting);
  const chooseSide = (next: TradeSide) => {
    // A field that was emptied shows again what would be ordered.
    parts.limitPrice.current?.commitLatest();
    // The refs are empty while their field isn't drawn, as the limit price in a market order,
    // hence the optional calls. With "Shares" emptied in an order for 10, a tap on the other side
    // shows 10 again.
    parts.shares.current?.commitLatest();
    setSide(next);
  };
  // Wrapped in the lock, so that a press on "Sell" while an order is being sent leaves the form as
  // it was sent.
  const chooseIntent = lock((next: TradeIntent) => {
    Keyboard.dismiss(); // the field being typed in may be one that goes
    setIntent(next);
  });
  // The fields depend on the order kind too: a market buy asks for an amount to spend where a
  // limit order asks for a price.
  const chooseOrderKind = lock((next: OrderKind) => {
    Keyboard.dismiss();
    setOrderKind(next);
  });
  const rs = useRs();
  return (
    <Animated.View entering={sheetSectionEnter(0, enterDuration, reduceMotion)} style={{ gap: rs(12) }}>
      <Box flexDirection="row" justifyContent="space-between" gap="space2">
        <PillToggle
          value={intent}
          onChange={chooseIntent}
          options={[
            { value: 'buy', label: t('trading.buyPill') },
            { value: 'sell', label: t('trading.sellPill') },
          ]}
        />
        <PillToggle
          value={orderKind}
          onChange={chooseOrderKind}
          options={[
            { value: 'market', label: t('trading.market') },
            { value: 'limit', label: t('trading.limit') },
          ]}
        />
      </Box>
      <Box flexDirection="row" gap="space2" role="radiogroup">
        {sideOptions.map((option) => (
          <SideButton
            key={option.id}
            option={option}
            selected={option.id === side}
            onPress={() => option.id !== side && chooseSide(option.id)}
          />
        ))}
      </Box>
    </Animated.View>
  );
}

/**
 * V ties the options, the value and the callback together, so a toggle for buy and sell can't be
 * given a market or limit value.
 */
interface PillToggleProps<V extends string> {
  options: readonly { value: V; label: string }[];
  value: V;
  /** Also called for the option that is chosen already. */
  onChange: (value: V) => void;
}

function PillToggle<V extends string>({ options, value, onChange }: PillToggleProps<V>) {
  const { colors } = useTheme();
  const rs = useRs();
  const dark = useIsDarkAppearance();
  // Only the chosen option gets this look. The shadow values serve iOS and the web, elevation
  // serves Android.
  const raised = {
    borderRadius: rs(12),
    backgroundColor: dark ? colors.neutral300 : colors.surfaceCard, // a card's surface would sink into the dark track
    shadowColor: colors.shadowBase,
    shadowOffset: { width: 0, height: 1 },
    shadowOpacity: 0.08,
    shadowRadius: 2,
    elevation: 1,
  };
  return (
    <Box
      role="radiogroup"
      flexDirection="row"
      flexShrink={1}
      backgroundColor="neutral100"
      style={{ padding: rs(3), borderRadius: rs(14) }}
    >
      {options.map((option) => {
        const selected = option.value === value;
        // One function for both onPress and pressOnSpace, so a key and a finger choose the same
        // value.
        const choose = () => onChange(option.value);
        return (
          <Pressable
            key={option.value}
            role="radio"
            aria-checked={selected}
            aria-label={option.label}
            hitSlop={{ top: 6, bottom: 6 }}
            onPress={choose}
            {...pressOnSpace(choose)}
            style={[
              {
                flexShrink: 1,
                alignItems: 'center',
                justifyContent: 'center',
                minWidth: rs(60),
                minHeight: rs(32),
                paddingHorizontal: rs(12),
                borderRadius: rs(8),
              },
              selected && raised,
            ]}
          >
            <Text
              variant={selected ? 'captionBold' : 'captionStrong'}
              fontFamily="PlusJakartaSans_600SemiBold"
              color={selected ? 'textPrimary' : 'textSecondary'}
              {...LETTER_ROOM}
              numberOfLines={1}
            >
              {option.label}
            </Text>
          </Pressable>
        );
      })}
    </Box>
  );
}

/**
 * onPress is called for the selected side too. The header ignores that press, so an emptied field
 * is not refilled by it.
 */
interface SideButtonProps {
  option: SideOption;
  selected: boolean;
  onPress: () => void;
}

/**
 * A flexBasis of 0 gives the sides equal widths whatever their names. Within a button the name
 * gives way and the price does not, and its minimum width and equally wide digits keep the row
 * calm while prices tick.
 */
function SideButton({ option: { id, label, short, beside, price }, selected, onPress }: SideButtonProps) {
  const { colors, textVariants } = useTheme();
  const { labelBold } = textVariants;
  const rs = useRs();
  // The style is taken out because it must come last in the style list; what remains are props for
  // the pressable itself.
  const { animatedStyle, ...press } = usePressScale();
  const ink = selected ? 'textOnBrand' : 'textSecondary';
  // Used for the label and the visible text alike, so a screen reader says the price that is
  // drawn. The label has the full name where the button shows the short one.
  const priceText = formatInrPrice(price);
  return (
    <AnimatedPressable
      role="radio"
      aria-checked={selected}
      aria-label={`${label} ${priceText}`}
      onPress={onPress}
      {...pressOnSpace(onPress)}
      {...press}
      style={[
        {
          flexGrow: 1,
          flexShrink: 1,
          flexBasis: 0,
          minWidth: 0,
          flexDirection: 'row',
          alignItems: 'center',
          justifyContent: 'center',
          gap: rs(6),
          height: rs(44),
          paddingHorizontal: rs(12),
          borderRadius: rs(12),
          backgroundColor: selected ? colors[tradeActionColorKey(id, 'accent500')] : colors.neutral100,
        },
        animatedStyle,
      ]}
    >
      <SideName
        variant="labelBold"
        beside={beside}
        fontSize={labelBold.fontSize}
        lineHeight={labelBold.lineHeight}
        lineLetters={9}
        mostOfTwo={0.85}
        color={ink}
        flexShrink={1}
      >
        {short}
      </SideName>
      <Text
        variant="labelBold"
        color={ink}
        flexShrink={0}
        minWidth={rs(36)}
        fontVariant={['tabular-nums']}
        numberOfLines={1}
      >
        {priceText}
      </Text>
    </AnimatedPressable>
  );
}
