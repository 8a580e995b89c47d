/*
 * Pairs two player lists by index and draws each pair as one row of a single list, so both sides
 * scroll together. Selection and permission to add are not kept here: each tile gets them from
 * `selectedIds` and `canAdd`, and reports taps by `pid` through `onToggle` and `onOpen`. The
 * header names the sides in `sideOrder`, which has to follow the same order as `columns`.
 */
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList } from 'react-native';

import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { FantasyPlayer } from '../data/players';
import { fantasySideIndex } from '../data/teamRules';
import { FantasyPlayerTile } from './FantasyPlayerTile';

interface Props {
  columns: readonly [readonly FantasyPlayer[], readonly FantasyPlayer[]];
  sideOrder: readonly string[];
  selectedIds: ReadonlySet<string>;
  canAdd: (player: FantasyPlayer) => boolean;
  onToggle: (pid: string) => void;
  onOpen: (pid: string) => void;
}

/**
 * Either half may be undefined, because the shorter side runs out of players first.
 */
type Row = readonly [FantasyPlayer | undefined, FantasyPlayer | undefined];

/**
 * Rows are keyed by place, since a row has no identity of its own: when a filter changes the
 * lists, other players meet in it. The identity of a player sits on the tile inside, keyed by
 * `pid`.
 */
const keyOf = (_row: Row, place: number) => String(place);

/**
 * The players of both sides, beside each other. Two squads are some twenty-five rows: drawn once, they scroll better
 * than rows that are filled anew on the way.
 */
export function FantasyTeamColumns({ columns, sideOrder, selectedIds, canAdd, onToggle, onOpen }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const [left, right] = columns;
  // Three players against one give three rows, the last two with an empty right half. The minimum
  // of 1 keeps a row when both lists are empty, as the "no players" text is drawn in the first
  // row. The memo depends on the two lists, not on the tuple around them, so a new tuple with the
  // same lists builds nothing anew.
  const rows = useMemo(
    () =>
      Array.from({ length: Math.max(left.length, right.length, 1) }, (_, at): Row => [left[at], right[at]]),
    [left, right],
  );
  // An absent player still yields a box with `flex={1}`, which keeps the other tile at half the
  // width. `isEmptyColumn` is true only in row 0 of a side with no players, so the text appears
  // once and not beside every row.
  const cell = (player: FantasyPlayer | undefined, isEmptyColumn: boolean) => (
    <Box flex={1} minWidth={0}>
      {player && (
        <FantasyPlayerTile
          key={player.pid} // a tap that meets a list in motion must not pick somebody else
          player={player}
          side={fantasySideIndex(sideOrder, player.teamShortName)}
          selected={selectedIds.has(player.pid)}
          addable={canAdd(player)}
          onToggle={onToggle}
          onOpen={onOpen}
        />
      )}
      {isEmptyColumn && (
        <Text variant="caption" textAlign="center" paddingVertical="space4">
          {t('fantasy.noPlayersHere')}
        </Text>
      )}
    </Box>
  );
  return (
    <FlatList
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item, index }) => (
        <Box flexDirection="row" gap="space2" marginBottom="space2">
          {cell(item[0], index === 0 && left.length === 0)}
          {cell(item[1], index === 0 && right.length === 0)}
        </Box>
      )}
      ListHeaderComponent={
        <Box flexDirection="row" gap="space2" paddingBottom="space1">
          {[0, 1].map((column) => (
            <Text
              key={column}
              variant="metaStrong"
              color="textSecondary"
              {...LETTER_ROOM}
              flex={1}
              textAlign="center"
            >
              {sideOrder[column] ?? ''}
            </Text>
          ))}
        </Box>
      }
      initialNumToRender={10}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingHorizontal: rs(8), paddingTop: rs(6), paddingBottom: rs(112) }}
    />
  );
}
