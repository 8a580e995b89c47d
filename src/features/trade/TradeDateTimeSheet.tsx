/*
 * Lets the user pick a day and a time in a bottom sheet and hands the result back as an ISO text.
 * DateTimePicker keeps day, hour, minute and AM/PM as separate states, and only confirm joins
 * them, through timeOfDay, and fits them between minDate and maxDate. The shown month is a further
 * state that turns pages without touching the chosen day. Everything is reckoned in the device's
 * local time until toISOString turns it into UTC.
 */
import { useBottomSheet } from '@gorhom/bottom-sheet';
import { type Ref, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { pressedState } from '@/ui/buttons/pressedState';
import { SegmentedControl } from '@/ui/inputs/SegmentedControl';
import { Box, Icon, Text } from '@/ui/primitives';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

import { clampExpiryMs, CUSTOM_EXPIRY_OFFSET_MS } from './orderExpiry';
import { TimeStepper } from './TimeStepper';

interface Props {
  /** The time to start from, an ISO text. */
  value: string | null;
  /**
   * Sets the first day that can be tapped, the first month that can be paged back to, and the
   * lower bound of the confirmed time.
   */
  minDate: Date;
  /**
   * Without it there is no last day and no last month.
   */
  maxDate?: Date;
  onConfirm: (iso: string) => void;
  ref: Ref<SheetHandle>;
}

/** Asks for a day and a time, over whatever sheet is open. Every opening starts from `value` again. */
export const TradeDateTimeSheet = ({ ref, ...picker }: Props) => (
  <VelunBottomSheetModal ref={ref} enableDynamicSizing stackBehavior="push">
    <DateTimePicker {...picker} />
  </VelunBottomSheetModal>
);

/**
 * Local midnight. Days are compared by their getTime() here, so each date that takes part has to
 * go through this or be built from year, month and day alone.
 */
const startOfDay = (date: Date) => new Date(date.getFullYear(), date.getMonth(), date.getDate());
/**
 * Date carries months over: in December, `by` 1 asks for month 12 and gets January of the next
 * year. Starting from day 1 also avoids a 31st spilling into the month after a shorter one.
 */
const startOfMonth = (date: Date, by = 0) => new Date(date.getFullYear(), date.getMonth() + by, 1);

/** Six weeks from the Sunday on or before the month's first day. */
function monthGrid(month: Date): Date[][] {
  // `month` must be the first of its month, since getDay() is read as that day's weekday. For a
  // month that starts on a Wednesday this is 1 - 3 = -2, the Sunday three days before.
  const first = 1 - month.getDay();
  // Day numbers outside the month are fine: 0 is the last day of the month before, and numbers
  // past the end run into the next.
  const day = (at: number) => new Date(month.getFullYear(), month.getMonth(), first + at);
  // 42 days whatever the month, so the sheet keeps its height while paging. The longest case, 31
  // days from a Saturday, takes 6 + 31 = 37 of them.
  return [0, 1, 2, 3, 4, 5].map((week) => [0, 1, 2, 3, 4, 5, 6].map((weekday) => day(week * 7 + weekday)));
}

type Period = 'AM' | 'PM';

/** The clock has twelve hours, and its day begins at 12. */
export function timeOfDay(day: Date, hour: number, minute: number, period: Period): Date {
  // A copy, because setHours changes a Date in place and `day` is the picker's state.
  const time = new Date(day);
  // The remainder turns 12 into 0 before the half day is added: 12 AM gives 0, 12 PM gives 12, and
  // 11 PM gives 23. Seconds and milliseconds are cleared.
  time.setHours((hour % 12) + (period === 'PM' ? 12 : 0), minute, 0, 0);
  return time;
}

/**
 * A component of its own, inside the modal, because useBottomSheet works only below the sheet it
 * closes.
 */
function DateTimePicker({ value, minDate, maxDate, onConfirm }: Omit<Props, 'ref'>) {
  const { t } = useTranslation();
  const { close } = useBottomSheet();
  const rs = useRs();
  const clamp = (atMs: number) =>
    new Date(clampExpiryMs(atMs, minDate.getTime(), maxDate?.getTime() ?? null));
  // Worked out once, at mount, so a parent that renders again can't move the choice under the
  // user. With no value it starts a fixed offset from now, fitted to the bounds.
  const [start] = useState(() => (value ? new Date(value) : clamp(Date.now() + CUSTOM_EXPIRY_OFFSET_MS)));
  const [day, setDay] = useState(() => startOfDay(start));
  // The page being shown. Tapping a day of a neighbouring month selects it but leaves this as it
  // is.
  const [month, setMonth] = useState(() => startOfMonth(start));
  // From 24 hours to 1 to 12: 0 gives 11 % 12 + 1 = 12, 12 gives 23 % 12 + 1 = 12, and 13 gives 24
  // % 12 + 1 = 1.
  const [hour, setHour] = useState(((start.getHours() + 11) % 12) + 1);
  const [minute, setMinute] = useState(start.getMinutes());
  const [period, setPeriod] = useState<Period>(start.getHours() < 12 ? 'AM' : 'PM');

  const confirm = () => {
    // The calendar blocks whole days only, so on the first or last day a time beyond the bound can
    // still be set. That is why the joined time goes through clamp once more.
    onConfirm(clamp(timeOfDay(day, hour, minute, period).getTime()).toISOString());
    close();
  };
  return (
    <View style={{ gap: rs(12) }}>
      <SheetHeader
        title={t('trading.pickExpiration')}
        closeAccessibilityLabel={t('trading.close')}
        onClose={() => close()}
      />
      <Box flexDirection="row" alignItems="center" justifyContent="space-between">
        <MonthButton
          icon="chevLeft"
          label={t('trading.prevMonth')}
          disabled={month <= startOfMonth(minDate)}
          onPress={() => setMonth(startOfMonth(month, -1))}
        />
        <Text variant="bodyStrong">
          {month.toLocaleDateString(undefined, { month: 'long', year: 'numeric' })}
        </Text>
        <MonthButton
          icon="chevRight"
          label={t('trading.nextMonth')}
          disabled={maxDate !== undefined && month >= startOfMonth(maxDate)}
          onPress={() => setMonth(startOfMonth(month, 1))}
        />
      </Box>
      <Days
        month={month}
        selected={day}
        first={startOfDay(minDate)}
        last={maxDate && startOfDay(maxDate)}
        onSelect={setDay}
      />
      <Box height={1} backgroundColor="surfaceDivider" />
      <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="space3">
        <Text variant="labelStrong" flex={1}>
          {t('trading.time')}
        </Text>
        <TimeStepper
          value={hour}
          min={1}
          max={12}
          onChange={setHour}
          accessibilityLabel={t('trading.hour')}
        />
        <Text variant="numericXl">:</Text>
        <TimeStepper
          value={minute}
          min={0}
          max={59}
          onChange={setMinute}
          accessibilityLabel={t('trading.minute')}
        />
        <View style={{ width: rs(72) }}>
          <SegmentedControl density="compact" value={period} onChange={setPeriod} options={PERIODS} />
        </View>
      </Box>
      <Box flexDirection="row" gap="space3">
        <Button title={t('common.cancel')} variant="secondary" style={{ flex: 1 }} onPress={() => close()} />
        <Button title={t('trading.done')} style={{ flex: 1 }} onPress={confirm} />
      </Box>
    </View>
  );
}

/**
 * The values have to match Period, which `as const` lets the compiler check against setPeriod.
 */
const PERIODS = [
  { value: 'AM', label: 'AM' },
  { value: 'PM', label: 'PM' },
] as const;

interface MonthButtonProps {
  icon: 'chevLeft' | 'chevRight';
  label: string;
  disabled: boolean;
  onPress: () => void;
}

const MonthButton = ({ icon, label, disabled, onPress }: MonthButtonProps) => (
  <Pressable
    role="button"
    aria-label={label}
    disabled={disabled}
    hitSlop={8}
    onPress={onPress}
    style={{ padding: 6, opacity: disabled ? 0.3 : 1 }}
  >
    <Icon name={icon} size={20} color="textPrimary" />
  </Pressable>
);

interface DaysProps {
  month: Date;
  selected: Date;
  first: Date;
  /**
   * Must be passed, even if undefined, so that a missing upper bound is a deliberate choice of the
   * caller.
   */
  last: Date | undefined;
  onSelect: (day: Date) => void;
}

function Days({ month, selected, first, last, onSelect }: DaysProps) {
  const weeks = monthGrid(month);
  // Kept as a number, since two Date objects for the same day are never equal under ===.
  const [today] = useState(() => startOfDay(new Date()).getTime());
  return (
    <Box gap="space1">
      <Box flexDirection="row">
        {weeks[0]?.map((day) => (
          <Text key={day.getDay()} variant="note" flex={1} textAlign="center">
            {day.toLocaleDateString(undefined, { weekday: 'narrow' })}
          </Text>
        ))}
      </Box>
      {weeks.map((week) => (
        <Box key={week[0]?.getTime()} flexDirection="row">
          {week.map((day) => (
            <Day
              key={day.getTime()}
              day={day}
              selected={day.getTime() === selected.getTime()}
              today={day.getTime() === today}
              outside={day.getMonth() !== month.getMonth()}
              disabled={day < first || (last !== undefined && day > last)}
              onSelect={onSelect}
            />
          ))}
        </Box>
      ))}
    </Box>
  );
}

interface DayProps {
  day: Date;
  selected: boolean;
  today: boolean;
  /**
   * Belongs to the month before or after. Such a day is drawn pale but can be tapped unless it is
   * also disabled.
   */
  outside: boolean;
  disabled: boolean;
  onSelect: (day: Date) => void;
}

function Day({ day, selected, today, outside, disabled, onSelect }: DayProps) {
  const { colors } = useTheme();
  const rs = useRs();
  // The order decides: selected beats everything, and pale beats today. Today seen from a
  // neighbouring month's page is therefore pale, though it keeps its ring.
  const ink = selected
    ? 'textOnBrand'
    : outside || disabled
      ? 'textPlaceholder'
      : today
        ? 'brand600'
        : 'textPrimary';
  return (
    <View style={{ flex: 1, alignItems: 'center' }}>
      <Pressable
        role="button"
        aria-label={day.toLocaleDateString(undefined, { day: 'numeric', month: 'long' })}
        {...pressedState(selected)}
        disabled={disabled}
        hitSlop={2}
        onPress={() => onSelect(day)}
        style={{
          alignItems: 'center',
          justifyContent: 'center',
          width: rs(36),
          height: rs(36),
          borderRadius: rs(18),
          borderWidth: today && !selected ? 1 : 0,
          borderColor: colors.brand600,
          backgroundColor: selected ? colors.brand600 : 'transparent',
        }}
      >
        <Text variant="labelStrong" color={ink} fontVariant={['tabular-nums']}>
          {day.getDate()}
        </Text>
      </Pressable>
    </View>
  );
}
