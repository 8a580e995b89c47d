/*
 * Shows the present scope of the search on a button which, once pressed, opens a menu of all
 * markets, the categories and the user's saved filters. The scope belongs to the parent: the only
 * state kept here is whether the panel is open, and a choice travels up through `onChange` or
 * `onPickSavedSearch`. A saved filter of kind 'query' is handed over whole, while any other
 * becomes a 'myFilter' scope that carries its id. Each row closes the panel, whether or not it
 * changes something.
 */
import { memo, useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard, Pressable, ScrollView } from 'react-native';

import { type MarketFilter, MAX_MARKET_FILTERS } from '@/api/filters';
import { useRs } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { DropDownPanel } from './DropDownPanel';
import { MenuRow } from './MenuRow';
import { ALL_SCOPE, hasCategory, scopeLabel, type SearchScope, selectCategory } from './searchScope';
import { useSearchCategories } from './searchCatalogue';

interface Props {
  scope: SearchScope;
  onChange: (scope: SearchScope) => void;
  /** The user's own; missing for whoever is signed out. */
  filters?: readonly MarketFilter[];
  onNewFilter?: () => void;
  /**
   * Ticks the row of a saved search, which the scope isn't asked about; a list is ticked by the id
   * within the scope. Null ticks no saved search.
   */
  activeSavedSearchId: string | null;
  onPickSavedSearch?: (filter: MarketFilter) => void;
}

/**
 * Used only to work out the label. The menu gets the props as they came, because there a missing
 * array hides the heading of the user's filters, while an empty one still shows it.
 */
const NO_FILTERS: readonly MarketFilter[] = [];

/** Tells where the search looks, and opens the choice of other places. */
export const SearchFilterDropdown = memo(function SearchFilterDropdown(props: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const [open, setOpen] = useState(false);
  const close = useCallback(() => setOpen(false), []);
  const { scope, filters = NO_FILTERS } = props;
  const label = scopeLabel(scope, filters, t('filters.allMarkets'));
  const toggle = () => {
    Keyboard.dismiss(); // it would cover the panel
    setOpen(!open);
  };
  // While open, the box is raised above its siblings, so that what follows it in the same parent
  // doesn't cover the panel.
  return (
    <Box zIndex={open ? 2 : undefined}>
      <Pressable
        role="button"
        aria-expanded={open}
        aria-label={`${t('filters.filterLabel')}: ${label}`}
        hitSlop={2}
        onPress={toggle}
      >
        <Box
          flexDirection="row"
          alignItems="center"
          gap="space2"
          paddingHorizontal="space3"
          borderWidth={1}
          borderRadius="full"
          borderColor={scope.kind === 'all' ? 'borderDefault' : 'brand500'}
          backgroundColor="surfaceInput"
          style={{ height: rs(40) }}
        >
          <Icon name="sliders" size={rs(16)} color="textSecondary" />
          <Text variant="caption" {...LETTER_ROOM} numberOfLines={1}>
            {t('filters.filterLabel')}:
          </Text>
          <Text variant="labelStrong" flex={1} {...LETTER_ROOM} numberOfLines={1}>
            {label}
          </Text>
          <Icon name={open ? 'chevUp' : 'chevDown'} size={rs(16)} color="textSecondary" />
        </Box>
      </Pressable>
      {open && (
        <DropDownPanel top={rs(46)} onClose={close}>
          <ScopeMenu {...props} onClose={close} />
        </DropDownPanel>
      )}
    </Box>
  );
});

/**
 * Mounted only while the panel is open. The row for a new filter goes once there are
 * MAX_MARKET_FILTERS of them, with saved searches and lists counted together.
 */
function ScopeMenu({
  scope,
  onChange,
  filters,
  onNewFilter,
  activeSavedSearchId,
  onPickSavedSearch,
  onClose,
}: Props & { onClose: () => void }) {
  const { t } = useTranslation();
  const categories = useSearchCategories();
  // For the rows that set a scope. A saved search passes a filter instead, so its row and the one
  // for a new filter close the panel themselves.
  const choose = (next: SearchScope) => {
    onChange(next);
    onClose();
  };
  return (
    <ScrollView role="menu" aria-label={t('filters.filterLabel')} keyboardShouldPersistTaps="handled">
      <MenuRow
        label={t('filters.allMarkets')}
        selected={scope.kind === 'all'}
        onPress={() => choose(ALL_SCOPE)}
      />
      {categories.map((category) => {
        // Decides both the tick and the press: with cricket in view, Cricket only closes the
        // panel, while Tennis hands a new scope to the parent.
        const selected = hasCategory(scope, category.eventType);
        return (
          <MenuRow
            key={category.eventType}
            label={category.label}
            selected={selected}
            // Choosing it again would take its conditions away.
            onPress={selected ? onClose : () => choose(selectCategory(category))}
          />
        );
      })}
      {filters && (
        <Box borderTopWidth={1} borderColor="surfaceDivider" paddingTop="space3" paddingHorizontal="space3">
          <Text variant="sectionOverline" color="textSecondary">
            {t('filters.myFilters')}
          </Text>
        </Box>
      )}
      {filters?.map((filter) =>
        filter.kind === 'query' ? (
          <MenuRow
            key={filter.id}
            icon="search"
            label={filter.name}
            selected={filter.id === activeSavedSearchId}
            onPress={() => {
              onClose();
              onPickSavedSearch?.(filter);
            }}
          />
        ) : (
          <MenuRow
            key={filter.id}
            icon="bookmark"
            label={`${filter.name} · ${filter.marketNos.length}`}
            selected={scope.kind === 'myFilter' && scope.filterId === filter.id}
            onPress={() => choose({ kind: 'myFilter', filterId: filter.id })}
          />
        ),
      )}
      {onNewFilter && (filters?.length ?? 0) < MAX_MARKET_FILTERS && (
        <MenuRow
          icon="plus"
          accent
          label={t('filters.newFilter')}
          onPress={() => {
            // Closes first, so that the panel isn't left open under whatever the parent shows
            // next.
            onClose();
            onNewFilter();
          }}
        />
      )}
    </ScrollView>
  );
}
