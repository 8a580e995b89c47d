/*
 * Draws the heading and the actions for a saved filter, and apart from it a button to save a
 * search. Both keep no state and leave all the work to the callbacks they are given. The kind of
 * the filter decides the icon and the words behind its name.
 */
import { useTranslation } from 'react-i18next';

import type { MarketFilter } from '@/api/filters';
import { useRs } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { PillButton } from './PillButton';

interface Props {
  filter: MarketFilter;
  onRename: () => void;
  onDelete: () => void;
  /** Only with it there is something to save. */
  onSaveChanges?: () => void;
}

/** The saved list or search that is in view, and what can be done with it. */
export function FilterScopeBar({ filter, onRename, onDelete, onSaveChanges }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // Any kind but a query is shown as a list of markets, with their number.
  const isSearch = filter.kind === 'query';
  const detail = isSearch
    ? t('filters.savedSearch')
    : t('filters.marketsCount', { count: filter.marketNos.length });
  // Name and detail share one line of text, so a long name is cut together with what follows it.
  // Without onSaveChanges the first button is left out, while renaming and deleting are offered in
  // either case.
  return (
    <Box gap="space2">
      <Box flexDirection="row" alignItems="center" gap="space2">
        <Icon name={isSearch ? 'search' : 'bookmarkOn'} size={rs(14)} color="brand600" />
        <Text variant="captionStrong" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
          {filter.name}
          <Text variant="caption">{`\u00A0 · \u00A0${detail}`}</Text>
        </Text>
      </Box>
      <Box flexDirection="row" flexWrap="wrap" gap="space2">
        {onSaveChanges && (
          <PillButton icon="check" tone="accent" label={t('filters.saveChanges')} onPress={onSaveChanges} />
        )}
        <PillButton icon="edit" label={t('filters.rename')} onPress={onRename} />
        <PillButton icon="close" tone="danger" label={t('filters.delete')} onPress={onDelete} />
      </Box>
    </Box>
  );
}

export function SaveSearchButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  return (
    <Box alignSelf="flex-end">
      <PillButton icon="plus" tone="accent" label={t('filters.saveSearch')} onPress={onPress} />
    </Box>
  );
}
