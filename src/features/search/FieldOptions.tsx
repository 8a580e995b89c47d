/*
 * Shows the values of one filter as rows to tick, with a search box above long lists and buttons
 * to clear and apply below. The ticks live in local state that starts from the field's selection,
 * and they reach the caller only through onApply. Going back hands over nothing, so the draft is
 * lost once the caller takes this view away. The search narrows only the rows that are drawn,
 * never what is ticked.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView } from 'react-native';

import { useRs } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { type FilterField, matchOptions } from './filterFields';
import { OptionRow } from './OptionRow';
import { SearchField } from './SearchField';

/** Above so many options they can be searched. */
const SEARCHED_ABOVE = 8;

interface Props {
  field: FilterField;
  onBack: () => void;
  onApply: (values: readonly string[]) => void;
}

/** The values of one filter. What is ticked here counts only once it is applied. */
export function FieldOptions({ field: { name, options, selected }, onBack, onApply }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // The selection is read on the first render only; a later change of the field's selection
  // doesn't reach the draft. Whoever shows another field here has to mount this anew, as by a key.
  const [chosen, setChosen] = useState(selected);
  const [search, setSearch] = useState('');
  // A ticked value that the search hides stays in chosen and is applied with the others.
  const shown = matchOptions(options, search);
  // Works on the state as it is when the update runs, so two quick presses both count. A value
  // ticked anew goes to the end: with a and b held, pressing a twice gives b, then b and a.
  const toggle = (value: string) =>
    setChosen((held) => (held.includes(value) ? held.filter((one) => one !== value) : [...held, value]));
  // The search box needs more than 8 options: 8 show none, 9 do. Taps that a row handles get
  // through while the keyboard is up, so ticking a found value takes one press. Clearing empties
  // the draft alone; it takes Apply to hand the empty list on.
  return (
    <>
      <Pressable role="button" aria-label={`${t('filters.backToFilters')}: ${name}`} onPress={onBack}>
        <Box
          flexDirection="row"
          alignItems="center"
          gap="space2"
          paddingHorizontal="space3"
          minHeight={44}
          borderBottomWidth={1}
          borderColor="surfaceDivider"
        >
          <Icon name="chevLeft" size={rs(16)} color="textSecondary" />
          <Text variant="labelStrong" flex={1} {...LETTER_ROOM} numberOfLines={1}>
            {name}
          </Text>
        </Box>
      </Pressable>
      {options.length > SEARCHED_ABOVE && (
        <Box padding="space2">
          <SearchField
            placeholder={t('filters.searchOptions', { name })}
            value={search}
            onChangeText={setSearch}
            autoCorrect={false}
          />
        </Box>
      )}
      <ScrollView keyboardShouldPersistTaps="handled" style={{ flexShrink: 1 }}>
        {shown.map(({ value, label, count }) => (
          <OptionRow
            key={value}
            {...{ label, count }}
            checked={chosen.includes(value)}
            onPress={() => toggle(value)}
          />
        ))}
        {shown.length === 0 && (
          <Text variant="caption" padding="space4" textAlign="center">
            {t('filters.noOptions')}
          </Text>
        )}
      </ScrollView>
      <Box flexDirection="row" justifyContent="space-between" borderTopWidth={1} borderColor="surfaceDivider">
        <FooterButton
          label={t('filters.clearSubcategories')}
          color={chosen.length > 0 ? 'textPrimary' : 'textPlaceholder'}
          onPress={() => setChosen([])}
        />
        <FooterButton label={t('filters.apply')} color="brand600" onPress={() => onApply(chosen)} />
      </Box>
    </>
  );
}

interface FooterButtonProps {
  label: string;
  color: 'textPrimary' | 'textPlaceholder' | 'brand600';
  onPress: () => void;
}

const FooterButton = ({ label, color, onPress }: FooterButtonProps) => (
  <Pressable role="button" onPress={onPress}>
    <Box minHeight={44} justifyContent="center" paddingHorizontal="space4">
      <Text variant="labelStrong" color={color} {...LETTER_ROOM} numberOfLines={1}>
        {label}
      </Text>
    </Box>
  </Pressable>
);
