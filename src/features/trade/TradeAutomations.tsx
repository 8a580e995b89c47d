/*
 * Draws the cards for the two automation legs, book profit and stop loss. What is shown comes from
 * the `automations` object of useTradeAutomations, and each edit goes back into it through toggle,
 * setPrice or setShares, so the cards hold no copy of a leg. Between a leg and its text boxes
 * stands useNumberField, which keeps the typed text apart from the number until that text parses.
 * In 'attach' mode unsaved edits also bring up a button that calls applyAttach.
 */
import type { ComponentProps } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';

import { formatSharePrice, RETAIL_TICK } from '@/market/money';
import type { AutomationKind, AutomationLegState } from '@/orders/tradingAutomations';
import { useRs } from '@/theme/theme';
import { RaisedButton } from '@/ui/buttons/RaisedButton';
import { sanitizePriceText } from '@/ui/controls/sanitizePriceText';
import { Switch } from '@/ui/controls/Switch';
import { lockWhile } from '@/ui/inputs/formLock';
import { wholeNumberText } from '@/ui/inputs/typedNumber';
import { Box, Card, Text } from '@/ui/primitives';

import { NumberBox, useNumberField } from './NumberInput';
import { StepButton } from './StepButton';
import { AUTOMATION_TITLES, type useTradeAutomations } from './useTradeAutomations';

type Automations = ReturnType<typeof useTradeAutomations>;

interface Props {
  automations: Automations;
  /**
   * The one kind to draw. Left out, both cards appear, because each is hidden only when the other
   * kind is named.
   */
  only?: AutomationKind;
  /** The legs are on their way with their buy. */
  isSending?: boolean;
  /** Told when a field holds no number, and when it does again. */
  onFieldEmpty?: (isEmpty: boolean) => void;
}

/** Book profit and stop loss: sells that the server places when the price gets there. */
export function TradeAutomations({ automations, only, isSending = false, onFieldEmpty }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // Has to stay below the hooks: they must run in the same order on each render, whether or not
  // there is anything to show.
  if (!automations.visible) return null;
  const { mode, hasUnsaved, busy, applyAttach } = automations;
  const card = { automations, isSending, onFieldEmpty };
  return (
    <View style={{ gap: rs(12) }}>
      {only !== 'stop_loss' && <AutomationCard kind="book_profit" {...card} />}
      {only !== 'book_profit' && <AutomationCard kind="stop_loss" {...card} />}
      {mode === 'attach' && hasUnsaved && (
        <RaisedButton
          variant="neutral"
          title={t('trading.automationApply')}
          disabled={busy}
          onPress={() => void applyAttach()}
        />
      )}
    </View>
  );
}

const INFOS = { book_profit: 'trading.bookProfitInfo', stop_loss: 'trading.stopLossInfo' } as const;

interface CardProps extends Omit<Props, 'only'> {
  kind: AutomationKind;
}

export function AutomationCard({ kind, automations, isSending = false, onFieldEmpty }: CardProps) {
  const { t } = useTranslation();
  // Every kind other than 'book_profit' lands on the stop loss here, so a third AutomationKind
  // would need its own case.
  const leg = kind === 'book_profit' ? automations.bookProfit : automations.stopLoss;
  // Disables the switch and the price's step buttons while a request is busy or the leg is
  // triggering. Sending is handled apart from this, by the `lock` wrapper around the callbacks.
  const locked = automations.busy || leg.status === 'triggering';
  const lock = lockWhile(isSending);
  // What both fields need alike. The value and its setter differ, so they are passed one by one
  // below.
  const field = { automationNo: leg.automationNo, isSending, onEmpty: onFieldEmpty };
  return (
    <Card padding="cardPadding" gap="space3">
      <Box flexDirection="row" alignItems="center" gap="space3">
        <Box flex={1} gap="space1">
          <Text variant="labelBold">{t(AUTOMATION_TITLES[kind])}</Text>
          <Text variant="note">{t(INFOS[kind])}</Text>
        </Box>
        <Switch
          value={leg.enabled}
          disabled={locked}
          accessibilityLabel={t(AUTOMATION_TITLES[kind])}
          onValueChange={lock((on) => void automations.toggle(kind, on))}
        />
      </Box>
      {leg.enabled && (
        <Box flexDirection="row" alignItems="flex-end" gap="space3">
          <TriggerPrice
            {...field}
            value={leg.price}
            locked={locked}
            onChange={lock((price) => automations.setPrice(kind, price))}
          />
          <ShareCount
            {...field}
            value={leg.shares}
            onChange={lock((count) => automations.setShares(kind, count))}
          />
        </Box>
      )}
      {leg.enabled && <LegStatus leg={leg} />}
    </Card>
  );
}

interface LegFieldProps {
  value: number;
  /** The server has the leg and is told of a change a moment later: "6" on the way to 6.50 would sell too soon. */
  automationNo: string | null;
  isSending: boolean;
  onChange: (value: number) => void;
  onEmpty?: (isEmpty: boolean) => void;
}

/**
 * Typed text and step buttons lead to the same onChange. The buttons go through the field first,
 * so that they count from what stands in the box and not from an older value.
 */
function TriggerPrice({
  value,
  automationNo,
  isSending,
  locked,
  onChange,
  onEmpty,
}: LegFieldProps & { locked: boolean }) {
  const { t } = useTranslation();
  // The field turns the number into text with `format`, filters each edit with `sanitize` and
  // reads the text back with `parse`, where null means that there is no usable number yet.
  const field = useNumberField({
    value,
    format: formatSharePrice,
    // Takes the text before the edit as well as the new one, and the highest price as the limit
    // for what may be typed.
    sanitize: (text, before) => sanitizePriceText(text, RETAIL_TICK.max, before),
    // "0" is the beginning of a price, not one.
    parse: (text) => (Number.parseFloat(text) >= RETAIL_TICK.min ? Number.parseFloat(text) : null),
    savedAs: automationNo,
    isSending,
    onChange,
    onEmpty,
  });
  // commit() settles the typed text and returns its number. If there is none, the step starts from
  // the last good `value`. With 6.50 typed over an old 6, a press on plus gives 6.50 plus one tick
  // step, not 6 plus one.
  const step = (by: number) => onChange((field.commit() ?? value) + by * RETAIL_TICK.step);
  return (
    <Box flex={3} flexDirection="row" alignItems="flex-end" gap="space2">
      <StepButton
        icon="minus"
        size={40}
        ground="square"
        accessibilityLabel={t('trading.decreasePrice')}
        disabled={locked}
        onPress={() => step(-1)}
      />
      <CompactField
        label={t('trading.automationPrice')}
        keyboardType="decimal-pad"
        field={field}
        flex={1}
        onFocus={() => onChange(value)} // from here on it is the user's price, and no longer moves
      />
      <StepButton
        icon="plus"
        size={40}
        ground="square"
        accessibilityLabel={t('trading.increasePrice')}
        disabled={locked}
        onPress={() => step(1)}
      />
    </Box>
  );
}

function ShareCount({ value, automationNo, isSending, onChange, onEmpty }: LegFieldProps) {
  const { t } = useTranslation();
  // Same field logic as the price, with whole numbers: String is enough as the format, since a
  // share count has no decimals to pad.
  const field = useNumberField({
    value,
    format: String,
    sanitize: wholeNumberText,
    // An empty box counts as no number, because Number('') is 0 and fails the test just as "0"
    // does. "12" gives 12.
    parse: (text) => (Number(text) >= 1 ? Number(text) : null),
    savedAs: automationNo,
    isSending,
    onChange,
    onEmpty,
  });
  // Stands beside the price's flex of 3, so the two share the row's width 3 to 2.
  return <CompactField label={t('trading.automationQty')} field={field} flex={2} />;
}

interface FieldProps {
  label: string;
  keyboardType?: ComponentProps<typeof NumberBox>['keyboardType'];
  /**
   * Created by the parent and not in CompactField, because TriggerPrice also needs commit() for
   * its step buttons.
   */
  field: ReturnType<typeof useNumberField>;
  flex: number;
  onFocus?: () => void;
}

/**
 * Shows `field.text`, not the number, so that a half-typed entry stays as typed. Leaving the box
 * commits it, and the result of commit() isn't needed here.
 */
const CompactField = ({ label, keyboardType, field, flex, onFocus }: FieldProps) => (
  <Box flex={flex} minWidth={0} gap="space1">
    <Text variant="note" numberOfLines={1}>
      {label}
    </Text>
    <NumberBox
      value={field.text}
      keyboardType={keyboardType}
      aria-label={label}
      onFocus={onFocus}
      onChangeText={field.onChangeText}
      onBlur={() => field.commit()}
    />
  </Box>
);

const STATUSES = {
  pending_fill: 'trading.automationPendingFill',
  armed: 'trading.automationArmed',
  triggering: 'trading.automationTriggering',
} as const;

/**
 * The test narrows `status` to the keys of STATUSES, and a leg in any other state shows no line. A
 * new status with a text of its own has to be added in both places.
 */
function LegStatus({ leg: { status, shares } }: { leg: AutomationLegState }) {
  const { t } = useTranslation();
  if (status !== 'pending_fill' && status !== 'armed' && status !== 'triggering') return null;
  return (
    <Text variant="note" accessibilityLiveRegion="polite">
      {t(STATUSES[status], { shares })}
    </Text>
  );
}
