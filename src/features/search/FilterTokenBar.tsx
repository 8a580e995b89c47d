/*
 * Shows a token for each filter that has values chosen, and a button that opens a panel to choose
 * more. The panel holds either the menu of fields or the options of one field, depending on the
 * active key. A token opens the panel right at its own field, the button at the menu. Chosen
 * values aren't kept here: they go out through onApply and come back in the fields.
 */
import { memo, useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard, Pressable, ScrollView } from 'react-native';

import { useRs } from '@/theme/theme';
import { Reach } from '@/ui/buttons/Reach';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { DropDownPanel } from './DropDownPanel';
import { FieldOptions } from './FieldOptions';
import { type FilterField, selectedLabels } from './filterFields';
import { MenuRow } from './MenuRow';
import { PILL_HEIGHT, PillButton } from './PillButton';

interface Props {
  fields: readonly FilterField[];
  onApply: (key: string, values: readonly string[]) => void;
}

/** What the search is narrowed by, and the choice of more. */
export const FilterTokenBar = memo(function FilterTokenBar({ fields, onApply }: Props) {
  const { t } = useTranslation();
  const [open, setOpen] = useState(false);
  const [activeKey, setActiveKey] = useState<string | null>(null);
  // Looked up on each render, so the panel gets the field as it is now. If the key is null or its
  // field has gone, this is undefined and the menu shows instead.
  const active = fields.find(({ key }) => key === activeKey);
  // Leaves the active key as it is, since openAt sets it anew before the panel shows again.
  const close = useCallback(() => setOpen(false), []);
  const openAt = (key: string | null) => {
    Keyboard.dismiss(); // it would cover the panel
    setActiveKey(key);
    setOpen(true);
  };
  // Has to stay below the hooks, which must run in the same order on every render.
  if (fields.length === 0) return null;
  // While open, the bar is raised so that its panel lies over what comes after it. The key on
  // FieldOptions gives each field a draft of its own. Removing a token applies an empty list at
  // once, without the panel.
  return (
    <Box zIndex={open ? 2 : undefined}>
      <Box flexDirection="row" flexWrap="wrap" gap="space2">
        {fields
          .filter(({ selected }) => selected.length > 0)
          .map((field) => (
            <Token
              key={field.key}
              field={field}
              onOpen={() => openAt(field.key)}
              onRemove={() => onApply(field.key, [])}
            />
          ))}
        <PillButton
          icon="plus"
          tone="accent"
          label={t('filters.addFilter')}
          open={open}
          onPress={open ? close : () => openAt(null)}
        />
      </Box>
      {open && (
        <DropDownPanel top="100%" onClose={close}>
          {active ? (
            <FieldOptions
              key={active.key}
              field={active}
              onBack={() => setActiveKey(null)}
              onApply={(values) => {
                // An empty list is passed on, too, and takes the field's token away once the
                // fields come back without a selection.
                onApply(active.key, values);
                close();
              }}
            />
          ) : (
            <FieldMenu fields={fields} onOpen={setActiveKey} />
          )}
        </DropDownPanel>
      )}
    </Box>
  );
});

interface TokenProps {
  field: FilterField;
  onOpen: () => void;
  onRemove: () => void;
}

function Token({ field, onOpen, onRemove }: TokenProps) {
  const { t } = useTranslation();
  const rs = useRs();
  // A field named Region with North and South chosen reads "Region: North, South", both on screen,
  // where the values may be cut, and in the label for screen readers, which has them in full.
  const labels = selectedLabels(field).join(', ');
  // Opening and removing are two buttons side by side rather than one in the other, so a press on
  // the cross doesn't open the panel as well.
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      maxWidth="100%"
      borderWidth={1}
      borderRadius="full"
      borderColor="brand500"
      backgroundColor="surfaceCard"
      style={{ minHeight: rs(PILL_HEIGHT) }}
    >
      <Pressable
        role="button"
        aria-label={`${field.name}: ${labels}`}
        hitSlop={6}
        onPress={onOpen}
        style={{ flexShrink: 1 }}
      >
        <Box flexDirection="row" alignItems="center" gap="space1" paddingLeft="space3">
          <Text variant="caption">{field.name}:</Text>
          <Text variant="captionStrong" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
            {labels}
          </Text>
        </Box>
      </Pressable>
      <Pressable
        role="button"
        aria-label={`${t('filters.removeFilter')}: ${field.name}`}
        hitSlop={8}
        onPress={onRemove}
      >
        <Reach />
        <Box paddingLeft="space2" paddingRight="space3" paddingVertical="space1">
          <Icon name="close" size={rs(14)} color="textSecondary" />
        </Box>
      </Pressable>
    </Box>
  );
}

function FieldMenu({ fields, onOpen }: { fields: readonly FilterField[]; onOpen: (key: string) => void }) {
  const { t } = useTranslation();
  const rs = useRs();
  // Choosing a field swaps the menu for its options inside the same open panel. The number of
  // picked values shows only where there are some.
  return (
    <ScrollView role="menu" aria-label={t('filters.addFilter')} keyboardShouldPersistTaps="handled">
      {fields.map(({ key, name, selected }) => (
        <MenuRow key={key} label={name} onPress={() => onOpen(key)}>
          {selected.length > 0 && (
            <Text variant="caption">{t('filters.pickedCount', { count: selected.length })}</Text>
          )}
          <Icon name="chevRight" size={rs(16)} color="textSecondary" />
        </MenuRow>
      ))}
    </ScrollView>
  );
}
