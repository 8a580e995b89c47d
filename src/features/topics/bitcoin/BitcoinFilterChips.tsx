/** The time frames as the explore tab shows them, in a row, and as the topic's own screen does, as chips and in a sheet. */
import { type ComponentProps, memo, useMemo } from 'react';
import { Pressable } from 'react-native';

import { type FeedFilterChipGroup, FeedFilterChips } from '@/features/feed/FeedFilterChips';
import { pressedState } from '@/ui/buttons/pressedState';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { BitcoinFilterIcon } from './BitcoinFilterIcon';
import { BITCOIN_FILTER_ALL, BITCOIN_FILTER_OPTIONS } from './bitcoinFilters';

/**
 * Both ways of showing the filters share one state: the type of the selected filter, where 'all'
 * stands for no narrowing.
 */
interface RowProps {
  selectedFilter: string;
  metadataTypes: ReadonlySet<string>;
  onSelectFilter: (type: string) => void;
}

/**
 * Translates between two ways of saying that nothing is narrowed: the feed's chips use a null id,
 * the filter state uses 'all'. So 'all' goes in as null, and a press that gives null comes out as
 * 'all', while 'hourly' passes unchanged in both directions.
 */
export const BitcoinFilterChipRow = memo(function BitcoinFilterChipRow({
  selectedFilter,
  metadataTypes,
  onSelectFilter,
}: RowProps) {
  // Depends on the identity of the set and not on its content, so a caller that builds a new set
  // at each render would rebuild the chips and their icons each time.
  const groups = useMemo((): FeedFilterChipGroup[] => {
    // The options are filtered, not the set, which keeps their fixed order: a set of 'daily' and
    // 'hourly' still gives Hourly before Daily.
    const frames = BITCOIN_FILTER_OPTIONS.filter(({ type }) => metadataTypes.has(type));
    const chips = frames.map(({ type, label }) => ({
      id: type,
      label,
      icon: <BitcoinFilterIcon type={type} size={16} color="textSecondary" />,
      glyph: true,
    }));
    // The chip for all comes first and depends on no metadata, so a selection can be undone even
    // while the set is empty.
    return [{ key: 'timeframes', chips: [{ id: null, label: BITCOIN_FILTER_ALL.label }, ...chips] }];
  }, [metadataTypes]);
  return (
    <FeedFilterChips
      groups={groups}
      selectedId={selectedFilter === BITCOIN_FILTER_ALL.type ? null : selectedFilter}
      onSelect={(id) => onSelectFilter(id ?? BITCOIN_FILTER_ALL.type)}
    />
  );
});

/**
 * Digits of equal width keep the chips from shifting when a count goes from 11 to 48. The
 * "satisfies" checks the names against the props of Text and still keeps the exact values as
 * types.
 */
const COUNT = {
  fontFamily: 'PlusJakartaSans_600SemiBold',
  color: 'textPlaceholder',
  fontVariant: ['tabular-nums'],
} satisfies ComponentProps<typeof Text>;

/**
 * Exported because BitcoinFilterControls takes it off the page gutter: the icon of the first chip
 * then lines up with the page, and the chip's background reaches outwards by this much.
 */
export const CHIP_INSET = 7;

interface ChipProps {
  type: string;
  label: string;
  /**
   * Left out by a chip that has no number. Zero is a count like any other and is shown, which is
   * why the tests below compare with undefined and not for truth.
   */
  count?: number;
  selected: boolean;
  /** For the chip that opens a sheet. */
  expanded?: boolean;
  onPress: () => void;
}

/**
 * The spoken name joins label and count, as in "Hourly, 12", or is the label alone without a
 * count. Without "expanded" the attribute stays undefined, so that an ordinary chip isn't
 * announced as something that opens.
 */
export function BitcoinFilterChip({ type, label, count, selected, expanded, onPress }: ChipProps) {
  const ink = selected ? 'textPrimary' : 'textSecondary';
  return (
    <Pressable
      role="button"
      aria-label={count === undefined ? label : `${label}, ${count}`}
      {...pressedState(selected)}
      aria-expanded={expanded}
      testID={`chip-${label}`}
      onPress={onPress}
      style={({ pressed }) => ({ opacity: pressed ? 0.7 : 1 })}
    >
      <Box
        flexDirection="row"
        alignItems="center"
        minHeight={38}
        paddingVertical="space2"
        backgroundColor={selected ? 'surfaceInput' : undefined}
        style={{ gap: 4, paddingHorizontal: CHIP_INSET, borderRadius: 20 }}
      >
        <BitcoinFilterIcon type={type} size={16} color={ink} />
        <Text
          variant="label"
          fontFamily="PlusJakartaSans_600SemiBold"
          color={ink}
          flexShrink={1}
          {...LETTER_ROOM}
          numberOfLines={1}
        >
          {label}
        </Text>
        {count !== undefined && (
          <Text variant="caption" {...COUNT}>
            {count}
          </Text>
        )}
      </Box>
    </Pressable>
  );
}

/**
 * The sheet's counterpart of the chip. It is a radio button, to be placed in a "radiogroup", so
 * its state is told by aria-checked instead of the pressed state. The count is required here, as
 * the row shows it without a test.
 */
export function BitcoinFilterSheetRow({
  type,
  label,
  count,
  selected,
  onPress,
}: Omit<ChipProps, 'count' | 'expanded'> & { count: number }) {
  const ink = selected ? 'textPrimary' : 'textSecondary';
  return (
    <Pressable
      role="radio"
      aria-label={`${label}, ${count}`}
      aria-checked={selected}
      testID={`sheet-filter-${label}`}
      onPress={onPress}
      style={({ pressed }) => ({ opacity: pressed ? 0.72 : 1 })}
    >
      <Box
        flexDirection="row"
        alignItems="center"
        minHeight={58}
        paddingHorizontal="space3"
        borderRadius="lg"
        backgroundColor={selected ? 'surfaceInput' : undefined}
        style={{ gap: 14 }}
      >
        <BitcoinFilterIcon type={type} size={23} color={ink} />
        <Text
          fontFamily="PlusJakartaSans_600SemiBold"
          fontSize={16}
          color={ink}
          flex={1}
          {...LETTER_ROOM}
          numberOfLines={1}
        >
          {label}
        </Text>
        <Text variant="label" {...COUNT}>
          {count}
        </Text>
      </Box>
    </Pressable>
  );
}
