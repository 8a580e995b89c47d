/*
 * Puts together the header, the filters, the sort bar, the player columns and the floating buttons
 * of the picking step. The role, the recent filter and the sort are local state, and are lost when
 * the step is unmounted; the picked team belongs to the parent and changes only through its
 * callbacks. Players pass through filterPool, sortPlayers and splitBySide in that order, and the
 * result feeds the columns.
 */
import { type ComponentProps, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { ruleNumber } from '../data/fields';
import type { FantasyPlayer, FantasyRole, FantasyTeamRules } from '../data/players';
import type { RoleCounts } from '../data/teamRules';
import { pressedStyle } from '../kit/pressedStyle';
import { ROLE_HINT } from '../kit/roleKeys';
import { FantasyCreateHeader } from './FantasyCreateHeader';
import { FantasyFloatingActions } from './FantasyFloatingActions';
import { FantasyPlayerFilters } from './FantasyPlayerFilters';
import { FantasyPlayerSortBar } from './FantasyPlayerSortBar';
import { FantasyTeamColumns } from './FantasyTeamColumns';
import {
  filterPool,
  nextPlayerSort,
  type PlayerSort,
  recentKind,
  sortPlayers,
  splitBySide,
} from './playerPool';

/**
 * Taken from the components themselves, so that the props passed through below can't drift from
 * what the header and the buttons accept.
 */
type Header = ComponentProps<typeof FantasyCreateHeader>;
type Actions = ComponentProps<typeof FantasyFloatingActions>;

interface Props
  extends
    Pick<Header, 'sides' | 'sideImages' | 'picked' | 'creditsLeft' | 'tournamentName' | 'matchDetail'>,
    Pick<
      Actions,
      'covered' | 'note' | 'previewDisabled' | 'onPreview' | 'nextLabel' | 'nextDisabled' | 'onNext'
    > {
  /**
   * The whole pool, picked players included, before any filter.
   */
  players: readonly FantasyPlayer[];
  rules: FantasyTeamRules;
  sideOrder: readonly string[];
  /** Of the players picked. */
  roleCounts: RoleCounts;
  selectedIds: ReadonlySet<string>;
  /**
   * Passed on to the columns along with selectedIds; this step decides nothing about who fits the
   * team.
   */
  canAdd: (player: FantasyPlayer) => boolean;
  onToggle: (pid: string) => void;
  onOpenPlayer: (pid: string) => void;
  onShowRules: () => void;
  promo: string | null;
}

/** The players to choose from, below how far the team is. */
export function FantasyPickStep({ players, rules, sideOrder, roleCounts, promo, ...props }: Props) {
  const { t } = useTranslation();
  // Null shows all roles, and also hides the hint about a role's limits.
  const [role, setRole] = useState<FantasyRole | null>(null);
  const [recentOnly, setRecentOnly] = useState(false);
  // Null until a sort is chosen. The next value comes from nextPlayerSort, which sees the current
  // sort and the key pressed.
  const [sort, setSort] = useState<PlayerSort | null>(null);
  // Read from the unfiltered pool and used twice, by filterPool and for the label of the filter,
  // so that the label and what it filters agree.
  const kind = recentKind(players);
  // The picked ids are not among the dependencies, so taking a player in or out does not sort the
  // pool again, as long as the parent keeps the same players and sideOrder arrays. Filtering comes
  // first, which leaves fewer players to sort.
  const columns = useMemo(
    () => splitBySide(sortPlayers(filterPool(players, { role, recentOnly }, kind), sort), sideOrder),
    [players, role, recentOnly, kind, sort, sideOrder],
  );
  // NaN means that there is no usable limit. It becomes null below because the header hides its
  // line for null alone and would otherwise print NaN.
  const maxFromSide = ruleNumber(rules.maxFromOneSide);
  return (
    <Box flex={1}>
      <FantasyCreateHeader
        sides={props.sides}
        sideImages={props.sideImages}
        maxFromSide={Number.isNaN(maxFromSide) ? null : maxFromSide}
        picked={props.picked}
        squadSize={rules.squadSize}
        creditsLeft={props.creditsLeft}
        tournamentName={props.tournamentName}
        matchDetail={props.matchDetail}
      />
      <Box paddingHorizontal="space3" paddingTop="space2">
        <FantasyPlayerFilters
          recentOnly={recentOnly}
          kind={kind}
          role={role}
          roleCounts={roleCounts}
          onRecentOnly={setRecentOnly}
          onRole={setRole}
        />
        {role && <RoleHint role={role} rules={rules} onPress={props.onShowRules} />}
        <FantasyPlayerSortBar
          sort={sort}
          onSort={(key) => setSort((current) => nextPlayerSort(current, key))}
          promo={promo}
        />
      </Box>
      <FantasyTeamColumns
        key={[role, recentOnly, sort?.key, sort?.direction].join()} // another choice is read from its top
        columns={columns}
        sideOrder={sideOrder}
        selectedIds={props.selectedIds}
        canAdd={props.canAdd}
        onToggle={props.onToggle}
        onOpen={props.onOpenPlayer}
      />
      <FantasyFloatingActions
        covered={props.covered}
        note={props.note}
        previewLabel={t('fantasy.preview')}
        previewDisabled={props.previewDisabled}
        onPreview={props.onPreview}
        nextLabel={props.nextLabel}
        nextDisabled={props.nextDisabled}
        onNext={props.onNext}
      />
    </Box>
  );
}

interface HintProps {
  role: FantasyRole;
  rules: FantasyTeamRules;
  onPress: () => void;
}

/**
 * Tells how many of the chosen role a team may have, and opens the full rules when pressed.
 */
function RoleHint({ role, rules, onPress }: HintProps) {
  const { t } = useTranslation();
  const rs = useRs();
  // Needs an entry for each role that can be chosen, since taking min and max out of undefined
  // would throw.
  const { min, max } = rules.roles[role];
  // Without limits there is nothing to say.
  if (Number.isNaN(min) || Number.isNaN(max)) return null;
  // The hit slop makes up for the low line: at a scale of 1, 28 high plus 8 above and below gives
  // 44 to press. The spoken name is the title of the rules, as that is what a press leads to, not
  // the limits that are shown.
  return (
    <Pressable
      role="button"
      aria-label={t('fantasy.selectionRulesTitle')}
      hitSlop={8}
      onPress={onPress}
      style={(state) => [{ alignSelf: 'flex-start' }, pressedStyle(state)]}
    >
      <Box flexDirection="row" alignItems="center" gap="space1" minHeight={rs(28)}>
        <Text variant="captionStrong" {...LETTER_ROOM} numberOfLines={1}>
          {t('fantasy.pickRole', { min, max, role: t(ROLE_HINT[role]) })}
        </Text>
        <Icon name="info" size={rs(14)} color="textSecondary" />
      </Box>
    </Pressable>
  );
}
