/*
 * Finds the picture for a filter type and draws it in a colour of the theme. Most glyphs come from
 * the icon library, and the quarter-hour dial is drawn here with the same optional props, so that
 * one table can hold both kinds.
 */
import CalendarClock from 'lucide-react-native/icons/calendar-clock';
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import CalendarRange from 'lucide-react-native/icons/calendar-range';
import ChartColumnIncreasing from 'lucide-react-native/icons/chart-column-increasing';
import CircleDotDashed from 'lucide-react-native/icons/circle-dot-dashed';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import History from 'lucide-react-native/icons/history';
import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import TrendingUp from 'lucide-react-native/icons/trending-up';
import type { ComponentType } from 'react';
import Svg, { Circle, Path } from 'react-native-svg';

import type { ColorToken } from '@/theme/palette';
import { useTheme } from '@/theme/theme';

interface GlyphProps {
  size?: number;
  /**
   * A finished colour value and not a name from the palette; BitcoinFilterIcon looks the name up
   * before it gets here.
   */
  color?: string;
  strokeWidth?: number;
}

/** A dial of which a quarter has passed. */
export const FifteenMinuteIcon = ({ size = 24, color = 'currentColor', strokeWidth = 2 }: GlyphProps) => (
  <Svg
    width={size}
    height={size}
    viewBox="0 0 24 24"
    fill="none"
    stroke={color}
    strokeWidth={strokeWidth}
    strokeLinecap="round"
    strokeLinejoin="round"
  >
    <Circle cx={12} cy={12} r={8.8} strokeDasharray="1.8 3.4" opacity={0.35} />
    <Path d="M12 3.2A8.8 8.8 0 0 1 20.8 12M12 12H16.5" />
  </Svg>
);

/**
 * Keyed by the types in bitcoinFilters, plus 'more' for the chip that opens the sheet. Partial
 * makes a lookup possibly undefined, so the compiler insists on a fallback.
 */
export const BITCOIN_FILTER_ICONS: Partial<Record<string, ComponentType<GlyphProps>>> = {
  all: LayoutGrid,
  '15_min': FifteenMinuteIcon,
  hourly: History,
  daily: CalendarDays,
  weekly: ChartColumnIncreasing,
  monthly: TrendingUp,
  annual: CalendarRange,
  one_time: CalendarClock,
  more: Ellipsis,
};

interface Props {
  type: string;
  size: number;
  color: ColorToken;
}

export function BitcoinFilterIcon({ type, size, color }: Props) {
  const { colors } = useTheme();
  // A type without an entry, such as the group type 'other', gets the dashed circle instead of
  // failing.
  const Glyph = BITCOIN_FILTER_ICONS[type] ?? CircleDotDashed;
  return <Glyph size={size} color={colors[color]} strokeWidth={2} />;
}
