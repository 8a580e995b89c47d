/*
 * Draws the betting table: 0 at the left, 1 to 36 in three rows beside it, and below them the
 * dozens and the even chances. While the ball is in play a timer lights one random number after
 * another; afterwards the landed number is lit. Number cells only display, while a press on a
 * lower field hands its slug to the caller. The cells are memoized, so a flicker step redraws the
 * cell that goes dark and the one that lights up, not all 37.
 */
import { memo, useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { roulettePocketColor } from '@/market/betCodes';
import { useRs, useTheme } from '@/theme/theme';
import { Text } from '@/ui/primitives';

/** The same in both themes, like a real table. */
const FELT = '#0B4A26';
/**
 * The keys must match the colours that `roulettePocketColor` returns, since each number cell looks
 * up its fill by them.
 */
const FILLS = { green: '#388E3C', red: '#E53935', black: '#212121' };
const LIT = '#FACC15';
const FLICKER_MS = 100;

/**
 * The offset of each column: 0, 3, 6 and so on up to 33.
 */
const COLUMNS = Array.from({ length: 12 }, (_, column) => column * 3);
/**
 * Numbers rise from bottom to top within a column, so the top row holds 3, 6 to 36 and the bottom
 * row 1, 4 to 34. Offset 3 in the middle row gives 3 + 2 = 5.
 */
const NUMBER_ROWS = [3, 2, 1].map((first) => COLUMNS.map((column) => column + first));
/**
 * Each entry pairs the label on the field with the slug that a press reports.
 */
const DOZENS = [
  ['1st 12', 'roulette_1st_dozen'],
  ['2nd 12', 'roulette_2nd_dozen'],
  ['3rd 12', 'roulette_3rd_dozen'],
] as const;
/**
 * Only red and black bring a fill of their own.
 */
const EVEN_CHANCES = [
  ['1-18', 'roulette_low'],
  ['Even', 'roulette_even'],
  ['Red', 'roulette_red', FILLS.red],
  ['Black', 'roulette_black', FILLS.black],
  ['Odd', 'roulette_odd'],
  ['19-36', 'roulette_high'],
] as const;

/** Another number each moment while the ball is in play. */
function useFlicker(isSpinning: boolean): number | null {
  const [number, setNumber] = useState<number | null>(null);
  useEffect(() => {
    if (!isSpinning) return undefined;
    // Rounding down gives 0 to 36, so each pocket can light up. These numbers are for show; the
    // result comes in through `landed`.
    const timer = setInterval(() => setNumber(Math.floor(Math.random() * 37)), FLICKER_MS);
    // Runs when the spin ends or the board goes away. Clearing the number keeps the next spin from
    // starting with the last random one.
    return () => {
      clearInterval(timer);
      setNumber(null);
    };
  }, [isSpinning]);
  return number;
}

interface Props {
  /** The number on which the ball landed, once that may be seen. */
  landed: number | null;
  isSpinning: boolean;
  onSelectMarket: (slug: string) => void;
}

/** The table: it shows the number, and its outer fields open their question. */
export const RouletteBoard = memo(function RouletteBoard({ landed, isSpinning, onSelectMarket }: Props) {
  const rs = useRs();
  const flicker = useFlicker(isSpinning);
  // During a spin `landed` is ignored, so a number that is already known does not show early.
  // Until the first tick nothing is lit.
  const lit = isSpinning ? flicker : landed;
  return (
    <View style={styles.felt}>
      <View style={[styles.row, { height: rs(100) }]}>
        <View style={{ width: rs(35) }}>
          <NumberCell number={0} isLit={lit === 0} />
        </View>
        <View style={styles.fill}>
          {NUMBER_ROWS.map((numbers) => (
            <View key={numbers[0]} style={[styles.row, styles.fill]}>
              {numbers.map((number) => (
                <NumberCell key={number} number={number} isLit={lit === number} />
              ))}
            </View>
          ))}
        </View>
      </View>
      {[DOZENS, EVEN_CHANCES].map((bets) => (
        <View key={bets[0][1]} style={[styles.row, { height: rs(35) }]}>
          {bets.map(([label, slug, fill]) => (
            <BetCell key={slug} {...{ label, slug, fill, onSelectMarket }} />
          ))}
        </View>
      ))}
    </View>
  );
});

const NumberCell = memo(function NumberCell({ number, isLit }: { number: number; isLit: boolean }) {
  const look = { backgroundColor: FILLS[roulettePocketColor(number)] };
  return (
    <View style={[styles.cell, look]}>
      <Text variant="bodyStrong" style={styles.label} maxFontSizeMultiplier={1}>
        {number}
      </Text>
      {isLit && <View style={styles.lit} />}
    </View>
  );
});

interface BetCellProps {
  label: string;
  slug: string;
  fill?: string | undefined;
  onSelectMarket: (slug: string) => void;
}

/**
 * Without a fill the field is transparent and the felt shows through. While it is pressed, a theme
 * colour takes the place of the fill.
 */
const BetCell = memo(function BetCell({ label, slug, fill = 'transparent', onSelectMarket }: BetCellProps) {
  const { colors } = useTheme();
  return (
    <Pressable
      role="button"
      aria-label={label}
      onPress={() => onSelectMarket(slug)}
      style={({ pressed }) => [styles.cell, { backgroundColor: pressed ? colors.secondary500 : fill }]}
    >
      <Text variant="bodyStrong" style={styles.label} numberOfLines={1} adjustsFontSizeToFit>
        {label}
      </Text>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  felt: { backgroundColor: FELT, borderRadius: 8, overflow: 'hidden' },
  row: { flexDirection: 'row' },
  fill: { flex: 1 },
  cell: { flex: 1, alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderColor: 'white' },
  // Over the cell, so that the number keeps its place.
  lit: { ...StyleSheet.absoluteFill, borderWidth: 3, borderColor: LIT },
  label: { color: 'white', textAlign: 'center' },
});
