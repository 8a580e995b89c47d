/*
 * Lays out the filters of the bitcoin page: a scrolling row with the first few, and a chip that
 * opens a sheet with the rest. Both parts are cut from the same list of options, so each time
 * frame stands in just one of them. The selection belongs to the caller and is only reported
 * through onSelectFilter; the one state kept here is whether the sheet is open.
 */
import { useRef, useState } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useRs, useTheme } from '@/theme/theme';
import { Box } from '@/ui/primitives';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

import { BitcoinFilterChip, BitcoinFilterSheetRow, CHIP_INSET } from './BitcoinFilterChips';
import { BITCOIN_FILTER_ALL, BITCOIN_FILTER_OPTIONS } from './bitcoinFilters';

/** So many time frames have a chip of their own; the others are in the sheet. */
const CHIPS = 2;
/**
 * With CHIPS at 2 the row has All, 15 Minute and Hourly, and the sheet has the five from Daily to
 * One Time. The order of the options decides this, so moving an option there can move it between
 * row and sheet.
 */
const IN_ROW = [BITCOIN_FILTER_ALL, ...BITCOIN_FILTER_OPTIONS.slice(0, CHIPS)];
const MORE = 'More'; // English, as the names of the time frames are
const IN_SHEET = BITCOIN_FILTER_OPTIONS.slice(CHIPS);

interface Props {
  selectedFilter: string;
  /** The time frames that there are events of. */
  metadataTypes: ReadonlySet<string>;
  marketCounts: Readonly<Record<string, number>>;
  onSelectFilter: (type: string) => void;
}

/** Narrows the bitcoin markets to those of one time frame. */
export function BitcoinFilterControls({
  selectedFilter,
  metadataTypes,
  marketCounts,
  onSelectFilter,
}: Props) {
  const rs = useRs();
  const { spacing } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const sheet = useRef<SheetHandle>(null);
  // Serves the accessibility state of the chip alone; the sheet itself is opened and closed
  // through its ref.
  const [expanded, setExpanded] = useState(false);

  // Counts outlive the answers they came from, so a time frame that has left metadataTypes shows 0
  // and not its old number. 'all' needs its own test because it is never in that set. A type not
  // counted yet is 0 as well.
  const countOf = (type: string) =>
    type === BITCOIN_FILTER_ALL.type || metadataTypes.has(type) ? (marketCounts[type] ?? 0) : 0;
  return (
    <>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={{
          flexGrow: 1,
          justifyContent: 'space-between',
          paddingHorizontal: spacing.pageGutter - CHIP_INSET,
        }}
      >
        {IN_ROW.map(({ type, label }) => (
          <BitcoinFilterChip
            key={type}
            type={type}
            label={label}
            count={countOf(type)}
            selected={type === selectedFilter}
            onPress={() => onSelectFilter(type)}
          />
        ))}
        <BitcoinFilterChip
          type="more"
          label={MORE}
          selected={IN_SHEET.some(({ type }) => type === selectedFilter)}
          expanded={expanded}
          onPress={() => {
            // Only the sheet's onDismiss takes this back, so choosing a row needs no reset of its
            // own.
            setExpanded(true);
            sheet.current?.present();
          }}
        />
      </ScrollView>
      <VelunBottomSheetModal ref={sheet} enableDynamicSizing name={MORE} onDismiss={() => setExpanded(false)}>
        <Box role="radiogroup" style={{ paddingBottom: Math.max(bottom, rs(8)) }}>
          {IN_SHEET.map(({ type, label }) => (
            <BitcoinFilterSheetRow
              key={type}
              type={type}
              label={label}
              count={countOf(type)}
              selected={type === selectedFilter}
              onPress={() => {
                // A row with a count of 0 can be chosen too; the page then shows its empty state.
                onSelectFilter(type);
                sheet.current?.dismiss();
              }}
            />
          ))}
        </Box>
      </VelunBottomSheetModal>
    </>
  );
}
