import type { CategoryChip } from '@/features/topics/categoryChips';
import { useRs, useTheme } from '@/theme/theme';
import { HomeCategoryGlyph, homeCategoryGlyphName } from '@/ui/badges/HomeCategoryGlyph';
import { Icon, Text } from '@/ui/primitives';

/** These say more than a drawing of what the chip is named after. */
const PLAIN_ICONS = ['bookmark', 'bookmarkOn', 'search', 'flame', 'markets'];

interface Props {
  category: CategoryChip;
  /** As shown, in the user's language. */
  label: string;
  size: number;
  selected: boolean;
}

export function CategoryTabIcon({ category, label, size, selected }: Props) {
  const { colors } = useTheme();
  const rs = useRs();
  const ink = selected ? 'secondary500' : 'textSecondary';
  const { iconName, id, eventType, filterKey } = category;

  if (!iconName || !PLAIN_ICONS.includes(iconName)) {
    const glyph = [id, eventType, filterKey, category.label].map(homeCategoryGlyphName).find(Boolean);
    if (glyph) return <HomeCategoryGlyph name={glyph} size={size} color={colors[ink]} />;
  }
  if (iconName && iconName !== 'allGrid') return <Icon name={iconName} size={size} color={ink} />;

  // Beside its name neither of these says anything to a reader.
  const emoji = category.emoji?.trim();
  if (emoji) {
    return (
      <Text aria-hidden fontSize={size} lineHeight={size + rs(2)} allowFontScaling={false}>
        {emoji}
      </Text>
    );
  }
  return (
    <Text aria-hidden variant="cardTitle" color={ink} minWidth={size} textAlign="center">
      {label.trim().charAt(0).toUpperCase() || '?'}
    </Text>
  );
}
