/*
 * Lays out a finished comparison from top to bottom: the two owners, the two totals, then sections
 * for the leaders, the differing players and the shared ones. The numbers come in with the
 * comparison; the code here has compareLead decide who is ahead and picks texts and colours by the
 * resulting side, which is mine, theirs or level. Sections without players are left out, and a
 * closing line tells how many players are missing. All player rows, with or without a badge, go
 * through FantasyCompareRow.
 */
import { type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import { initialsForEntry } from '@/features/social/leaderboard/leaderboardModel';
import { useRs } from '@/theme/theme';
import { LeaderboardAvatar } from '@/ui/badges/LeaderboardAvatar';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatFantasyPoints } from '../data/format';
import { compareLead, type CompareGroup, type FantasyTeamComparison, type Lead } from './compareTeams';
import { FantasyCompareRow } from './FantasyCompareRow';

/**
 * What the header shows of a team's owner. The name is required, as the avatar's initials are made
 * from it; the other fields may be null.
 */
export interface TeamOwner {
  name: string;
  teamLabel: string | null;
  avatarUrl: string | null;
  /**
   * Null is shown as a dash in place of a number.
   */
  rank: number | null;
}

interface Props {
  comparison: FantasyTeamComparison;
  mine: TeamOwner;
  theirs: TeamOwner;
  sideOrder: readonly string[];
}

/**
 * Translation keys by the side that leads. The keys must match the values of Lead's side, as the
 * subtitle is looked up with it directly; DIFFERENT and LEAD work the same way.
 */
const LEADERS = {
  mine: 'fantasy.compareLeadersMine',
  theirs: 'fantasy.compareLeadersTheirs',
  level: 'fantasy.compareLeadersLevel',
} as const;
const DIFFERENT = {
  mine: 'fantasy.compareDifferentMine',
  theirs: 'fantasy.compareDifferentTheirs',
  level: 'fantasy.compareDifferentLevel',
} as const;
/**
 * Matched to the leaders' rows by position, so the captains must come first and the vice-captains
 * second. A row with no player on either side is skipped without shifting the index: if the first
 * is empty, the second still gets VC.
 */
const BADGES = ['C', 'VC'] as const;

/**
 * Measures a group by its two sums, so the leaders and the differing players each get a lead of
 * their own, apart from that of the totals.
 */
const leadOf = ({ mine, theirs }: Pick<CompareGroup, 'mine' | 'theirs'>) => compareLead(mine, theirs);

/** Where two teams of a contest differ, and by how much. */
export function FantasyCompareView({ comparison, mine, theirs, sideOrder }: Props) {
  const { t } = useTranslation();
  const { leaders, different, common, totals, missing } = comparison;
  // Turns a lead into the parameters of its translation, with the margin already formatted. The
  // inner name is changed to points so that it doesn't clash with the function's own.
  const by = ({ by: points }: Lead) => ({ points: formatFantasyPoints(points) });
  // Worked out even when a section is left out; the results are used just in the subtitles below.
  const [leadersLead, differentLead] = [leadOf(leaders), leadOf(different)];
  return (
    <Box
      gap="space5"
      tabIndex={0} // nothing in it takes the focus, and the arrow keys scroll what has it
    >
      <FantasyCompareHeader mine={mine} theirs={theirs} />
      <FantasyCompareTotals mine={totals.mine} theirs={totals.theirs} />
      {leaders.rows.some((row) => row.mine ?? row.theirs) && (
        <FantasyCompareSection
          title={t('fantasy.compareLeaders')}
          subtitle={t(LEADERS[leadersLead.side], by(leadersLead))}
        >
          {leaders.rows.map((row, i) =>
            row.mine || row.theirs ? (
              <FantasyCompareRow
                key={BADGES[i]}
                row={row}
                sideOrder={sideOrder}
                badge={BADGES[i]}
                divider={i > 0}
              />
            ) : null,
          )}
        </FantasyCompareSection>
      )}
      {different.rows.length > 0 && (
        <FantasyCompareSection
          title={t('fantasy.compareDifferent')}
          subtitle={t(DIFFERENT[differentLead.side], by(differentLead))}
        >
          <Rows group={different} sideOrder={sideOrder} />
        </FantasyCompareSection>
      )}
      {common.rows.length > 0 && (
        <FantasyCompareSection
          title={t('fantasy.compareCommon')}
          subtitle={t('fantasy.compareCommonPoints', { points: formatFantasyPoints(common.mine) })}
        >
          <Rows group={common} sideOrder={sideOrder} />
        </FantasyCompareSection>
      )}
      {missing > 0 && (
        <Text variant="caption" textAlign="center">
          {t('fantasy.teamMissingPlayers', { count: missing })}
        </Text>
      )}
    </Box>
  );
}

/**
 * Rows for the groups without a badge, and so without the multiplier line. The key joins both pids
 * because either player may be absent: a lone player 12 on the left gives "12 undefined". The
 * first row has no divider, as the section's border already lies above it.
 */
const Rows = ({ group, sideOrder }: { group: CompareGroup; sideOrder: readonly string[] }) =>
  group.rows.map((row, i) => (
    <FantasyCompareRow
      key={`${row.mine?.player.pid} ${row.theirs?.player.pid}`}
      row={row}
      sideOrder={sideOrder}
      divider={i > 0}
    />
  ));

/**
 * The circle in the middle must not shrink, so long names give way on both sides of it.
 */
const FantasyCompareHeader = ({ mine, theirs }: Pick<Props, 'mine' | 'theirs'>) => {
  const rs = useRs();
  return (
    <Box flexDirection="row" alignItems="center" gap="space2">
      <Owner owner={mine} />
      <Box
        width={rs(32)}
        height={rs(32)}
        flexShrink={0}
        alignItems="center"
        justifyContent="center"
        borderRadius="full"
        backgroundColor="brand50"
      >
        <Icon name="zap" size={rs(16)} color="brand600" />
      </Box>
      <Owner owner={theirs} mirrored />
    </Box>
  );
};

/**
 * One half of the header. Like a comparison row it is a single image to a screen reader, labelled
 * with name and place, and its mirrored form has the avatar at the right edge.
 */
function Owner({ owner, mirrored = false }: { owner: TeamOwner; mirrored?: boolean }) {
  const { name, teamLabel, avatarUrl, rank } = owner;
  // With the name Sam and the label T2 this reads Sam(T2); without a label the brackets go too.
  const named = teamLabel ? `${name}(${teamLabel})` : name;
  // Compared with null and not merely tested for truth, so any number is printed: 3 becomes #3.
  const place = rank === null ? '–' : `#${rank}`;
  const textAlign = mirrored ? 'right' : 'left';
  return (
    <Box
      role="img"
      aria-label={`${named}, ${place}`}
      flex={1}
      minWidth={0}
      flexDirection={mirrored ? 'row-reverse' : 'row'}
      alignItems="center"
      gap="space2"
    >
      <LeaderboardAvatar
        username={name}
        avatarUrl={avatarUrl}
        initials={initialsForEntry(name, '', name)}
        size={56}
      />
      <Box flex={1} minWidth={0}>
        <Text variant="caption" textAlign={textAlign} {...LETTER_ROOM} numberOfLines={1}>
          {named}
        </Text>
        <Text variant="h2" textAlign={textAlign} fontVariant={['tabular-nums']} numberOfLines={1}>
          {place}
        </Text>
      </Box>
    </Box>
  );
}

/**
 * Text and colour of the line under the totals, seen from the user's side: the yes colour when
 * their own team leads, the no colour when the other one does.
 */
const LEAD = {
  mine: { text: 'fantasy.compareLeadMine', color: 'yes700' },
  theirs: { text: 'fantasy.compareLeadTheirs', color: 'no700' },
  level: { text: 'fantasy.compareLevel', color: 'textSecondary' },
} as const;

/**
 * A single lead drives both tiles and the sentence below, so they can't contradict each other.
 * When its side is mine, the first tile is ahead and the second behind; level gives both the same
 * look.
 */
function FantasyCompareTotals({ mine, theirs }: { mine: number; theirs: number }) {
  const { t } = useTranslation();
  const lead = compareLead(mine, theirs);
  const { text, color } = LEAD[lead.side];
  return (
    <Box alignItems="center" gap="space2">
      <Text variant="caption">{t('fantasy.compareTotalPoints')}</Text>
      <Box flexDirection="row" gap="space2">
        <Total
          points={mine}
          place={lead.side === 'level' ? 'level' : lead.side === 'mine' ? 'ahead' : 'behind'}
        />
        <Total
          points={theirs}
          place={lead.side === 'level' ? 'level' : lead.side === 'theirs' ? 'ahead' : 'behind'}
        />
      </Box>
      <Text variant="captionStrong" color={color} textAlign="center">
        {t(text, { points: formatFantasyPoints(lead.by) })}
      </Text>
    </Box>
  );
}

/**
 * Fill and ink of a total. Behind and level share their fill and differ in the ink alone.
 */
const PLACE = {
  ahead: { fill: 'yes50', ink: 'yes700' },
  behind: { fill: 'surfaceInput', ink: 'no700' },
  level: { fill: 'surfaceInput', ink: 'textPrimary' },
} as const;

/**
 * The fixed width keeps the two tiles equal however many digits they hold, and tabular figures
 * keep digits from shifting as points change.
 */
function Total({ points, place }: { points: number; place: keyof typeof PLACE }) {
  const rs = useRs();
  const { fill, ink } = PLACE[place];
  return (
    <Box
      width={rs(104)}
      alignItems="center"
      paddingVertical="space2"
      borderRadius="lg"
      backgroundColor={fill}
    >
      <Text variant="h2" color={ink} fontVariant={['tabular-nums']}>
        {formatFantasyPoints(points)}
      </Text>
    </Box>
  );
}

/**
 * A centred heading over a bordered card. The card hides its overflow so that the rows inside are
 * cut to its rounded corners; it adds no space or lines between them, which is left to the rows'
 * own dividers.
 */
const FantasyCompareSection = ({
  title,
  subtitle,
  children,
}: {
  title: string;
  subtitle: string;
  children: ReactNode;
}) => (
  <Box gap="space3">
    <Box>
      <Text variant="bodyStrong" role="heading" textAlign="center">
        {title}
      </Text>
      <Text variant="caption" color="textSecondary" textAlign="center">
        {subtitle}
      </Text>
    </Box>
    <Box
      overflow="hidden"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
    >
      {children}
    </Box>
  </Box>
);
