/*
 * Joins the search field, the scope menu, the conditions and the results into one screen and
 * passes their actions to the hooks that hold the state. `useSearch` holds the words, the scope
 * and the conditions, `useSelection` the ticked markets, and `useAddToList` puts those into a
 * list. The sheets stay rendered and are opened through refs. What needs an account is withheld by
 * leaving out the prop or the element, so the components below don't check for it themselves.
 */
import { useCallback, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { showAppAlert, useToast } from '@/core/show';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { FilterNameSheet } from '@/features/feed/FilterNameSheet';
import { useMarketFilterActions } from '@/features/feed/useMarketFilters';
import { CatalogRealtimeHost } from '@/realtime/catalogChannel';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';
import type { SheetHandle } from '@/ui/sheets/VelunBottomSheetModal';

import { FilterScopeBar, SaveSearchButton } from './FilterScopeBar';
import { FilterTokenBar } from './FilterTokenBar';
import { PickFilterSheet } from './PickFilterSheet';
import { SearchField } from './SearchField';
import { SearchFilterDropdown } from './SearchFilterDropdown';
import { SearchResults } from './SearchResults';
import { SelectionBar } from './SelectionBar';
import { useAddToList } from './useAddToList';
import { useSearch } from './useSearch';
import { useSelection } from './useSelection';

/** Finds markets by words, by category or in the user's own lists, and keeps searches and lists of markets. */
export function SearchScreen({ savedId }: { savedId?: string }) {
  const { t } = useTranslation();
  const { show } = useToast();
  const signedIn = useAuthFetchEnabled();
  // Has to come before the search, which is given `clear`.
  const { selection, toggle, clear } = useSelection();
  const search = useSearch(savedId, clear);
  const { text, query, scope, filters, fields, criteria, filterInView } = search;
  const actions = useMarketFilterActions();
  const { busy, addTo, addToNew, resetNow } = useAddToList(selection, () => {
    clear();
    search.startAnew();
  });
  // Handles of the sheets rendered further down. They are null until the sheets are mounted, hence
  // the `?.` wherever one is presented.
  const pickSheet = useRef<SheetHandle>(null);
  const createSheet = useRef<SheetHandle>(null);
  const renameSheet = useRef<SheetHandle>(null);
  const saveSheet = useRef<SheetHandle>(null);

  // Ticks count only while signed in, even if some are left in the selection. This rules the
  // clearing action, the bar at the bottom and what a new filter does.
  const hasTicks = signedIn && selection.length > 0;
  // A new filter is made from ticked markets, so without any the user gets a hint in place of the
  // sheet.
  const newFilter = useCallback(() => {
    if (hasTicks) createSheet.current?.present();
    else show(t('filters.tickHint'), 'info');
  }, [hasTicks, show, t]);

  // Acts on the filter in view. The toast waits for the change to succeed: with no filter, or a
  // falsy answer, nothing more happens.
  const removeMarket = async (marketNo: string) => {
    if (!filterInView || !(await actions.toggleMarket(filterInView.id, marketNo, false))) return;
    show(t('filters.removedFromFilter', { count: 1, name: filterInView.name }), 'success');
  };
  // The result tells the name sheet how it went: false when there are no criteria or nothing was
  // created. On success the new search becomes the active one.
  const saveSearch = async (name: string) => {
    const saved = criteria && (await actions.create(name, criteria));
    if (!saved) return false;
    search.setActiveId(saved.id);
    show(t('filters.searchSaved', { name: saved.name }), 'success');
    return true;
  };
  // Writes the present criteria into the filter in view under its own id; if either is missing, no
  // request is made and no toast shown.
  const saveChanges = async () => {
    const saved = filterInView && criteria && (await actions.saveSearchCriteria(filterInView.id, criteria));
    if (saved) show(t('filters.searchUpdated', { name: saved.name }), 'success');
  };
  const askToDelete = () => {
    if (!filterInView) return;
    // The alert holds on to these two, so it deletes the filter that it names even if another has
    // come into view before the user answers.
    const { id, name } = filterInView;
    showAppAlert(t('filters.deleteTitle', { name }), t('filters.deleteBody'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('filters.delete'), style: 'destructive', onPress: () => void actions.remove(id) },
    ]);
  };

  // With a filter in view, its own bar takes the place of the button that saves a search; that
  // button needs a signed-in user and criteria. The sheet for picking gets only filters of kind
  // 'list', so ticked markets can't be added to a saved search. Renaming reports success only if a
  // filter is in view and the answer isn't null.
  return (
    <StackSubScreen
      title={t('explore.searchTitle')}
      scroll={false}
      rightAction={hasTicks && <ClearTicks onPress={clear} />}
    >
      <CatalogRealtimeHost />
      {/* Its panels lie over the results. */}
      <Box zIndex={1} gap="space2" paddingHorizontal="pageGutter" paddingBottom="space2">
        <SearchField
          autoFocus
          autoCorrect={false}
          placeholder={t('explore.searchPlaceholder')}
          value={text}
          onChangeText={search.type}
        />
        <SearchFilterDropdown
          scope={scope}
          onChange={search.choose}
          filters={signedIn ? filters : undefined}
          onNewFilter={signedIn ? newFilter : undefined}
          activeSavedSearchId={search.savedSearch?.id ?? null}
          onPickSavedSearch={search.openSaved}
        />
        {/* An open panel ends with its category. */}
        <FilterTokenBar
          key={scope.kind === 'category' ? scope.category.eventType : undefined}
          fields={fields}
          onApply={search.applyField}
        />
        {filterInView ? (
          <FilterScopeBar
            filter={filterInView}
            onRename={() => renameSheet.current?.present()}
            onDelete={askToDelete}
            onSaveChanges={search.hasChanges ? () => void saveChanges() : undefined}
          />
        ) : (
          signedIn && criteria && <SaveSearchButton onPress={() => saveSheet.current?.present()} />
        )}
      </Box>
      <Box flex={1}>
        <SearchResults
          {...{ query, scope, filters, selection }}
          onToggleSelect={signedIn ? toggle : undefined}
          onRemove={removeMarket}
        />
      </Box>
      {hasTicks && (
        <SelectionBar
          count={selection.length}
          busy={busy}
          onAddToFilter={() => pickSheet.current?.present()}
          onCreateFilter={() => createSheet.current?.present()}
        />
      )}
      <PickFilterSheet
        ref={pickSheet}
        count={selection.length}
        filters={filters.filter(({ kind }) => kind === 'list')}
        onPick={(list) => void addTo(list)}
        onNewFilter={() => createSheet.current?.present()}
      />
      <FilterNameSheet ref={createSheet} mode="create" onSubmit={addToNew} onClosed={resetNow} />
      <FilterNameSheet
        ref={renameSheet}
        mode="rename"
        initialName={filterInView?.name}
        onSubmit={async (name) =>
          filterInView !== undefined && (await actions.rename(filterInView.id, name)) !== null
        }
      />
      <FilterNameSheet
        ref={saveSheet}
        mode="create"
        title={t('filters.saveSearchTitle')}
        onSubmit={saveSearch}
      />
    </StackSubScreen>
  );
}

/**
 * The padding lies within the pressable and `hitSlop` adds 12 on each side, so that a short word
 * is easy to hit.
 */
function ClearTicks({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  return (
    <Pressable role="button" hitSlop={12} onPress={onPress}>
      <Box paddingHorizontal="space2" paddingVertical="space2">
        <Text variant="labelStrong" color="brand600" {...LETTER_ROOM} numberOfLines={1}>
          {t('filters.clearSelection')}
        </Text>
      </Box>
    </Pressable>
  );
}
