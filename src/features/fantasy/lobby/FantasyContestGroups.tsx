/*
 * Draws a match's contests as one card per group, each with an optional header, a first page of
 * rows and a footer to show more or fewer. The groups and the joined counts come from the caller,
 * and taps go back to it through onOpen and onJoin. Each card keeps only its own number of visible
 * rows, so opening one leaves the others alone.
 */
import { useDeferredValue, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { FANTASY_CONTESTS_PER_PAGE, type FantasyContest, type FantasyContestGroup } from '../data/contests';
import { FantasyCrest } from '../kit/FantasyCrest';
import { pressedStyle } from '../kit/pressedStyle';
import { FantasyContestRow } from './FantasyContestRow';

interface RowProps {
  /** How many entries the user has in each contest, by its number. */
  joinedCounts: ReadonlyMap<string, number>;
  /**
   * Asked for each visible row on every render of a card, so it should be cheap.
   */
  canJoin: (contest: FantasyContest) => boolean;
  onOpen: (contestNo: string) => void;
  onJoin: (contest: FantasyContest) => void;
}

interface Props extends RowProps {
  groups: readonly FantasyContestGroup[];
  showHeaders?: boolean;
}

/** The contests of a match, a card for each league. Those below the first screen are drawn without holding up a tap. */
export function FantasyContestGroups({ groups, showHeaders = true, ...rows }: Props) {
  // The first render draws two groups at most, and React then draws the whole list at lower
  // priority. With six groups, two appear at once and four follow. On later changes the old list
  // stays until the new one is ready, so what is on screen can briefly trail the groups passed in.
  const shown = useDeferredValue(groups, groups.slice(0, 2));
  return (
    <Box gap="space4">
      {shown.map((group) => (
        <FantasyLeagueCard key={group.key} group={group} showHeader={showHeaders} {...rows} />
      ))}
    </Box>
  );
}

interface CardProps extends RowProps {
  group: FantasyContestGroup;
  showHeader: boolean;
}

function FantasyLeagueCard({ group, showHeader, joinedCounts, canJoin, onOpen, onJoin }: CardProps) {
  // Belongs to the card, which is keyed by the group's key: a refetch that keeps the key keeps the
  // opened pages as well.
  const [shown, setShown] = useState(FANTASY_CONTESTS_PER_PAGE);
  const { type, contests } = group;
  // A group without a type has nothing to name it, so it gets no header even when headers are on.
  const hasHeader = showHeader && Boolean(type);
  // Were a page 5 rows, 12 contests would leave 7 hidden, then 2, then -3, since shown isn't
  // capped at the length. The second half of expanded matters when the list shrinks after being
  // opened: with one page or less left, "show less" would change nothing.
  return (
    <Box
      overflow="hidden"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
    >
      {type && hasHeader && <LeagueHeader type={type} count={contests.length} />}
      {contests.slice(0, shown).map((contest, at) => (
        <Box
          key={contest.contestNo}
          borderTopWidth={at > 0 ? 1 : 0} // the first one stands below the header's own line
          borderColor="borderDefault"
        >
          <FantasyContestRow
            contest={contest}
            joined={joinedCounts.get(contest.contestNo) ?? 0}
            joinable={canJoin(contest)}
            onOpen={onOpen}
            onJoin={onJoin}
          />
        </Box>
      ))}
      <LeagueFooter
        hidden={contests.length - shown}
        expanded={shown > FANTASY_CONTESTS_PER_PAGE && contests.length > FANTASY_CONTESTS_PER_PAGE}
        onMore={() => setShown(shown + FANTASY_CONTESTS_PER_PAGE)}
        onLess={() => setShown(FANTASY_CONTESTS_PER_PAGE)}
      />
    </Box>
  );
}

/**
 * The count covers all of the group's contests, including those still hidden.
 */
function LeagueHeader({ type, count }: { type: NonNullable<FantasyContestGroup['type']>; count: number }) {
  const { t } = useTranslation();
  const rs = useRs();
  const { key, name, imageUrl } = type;
  // A missing or blank short name becomes an empty string, which the check below takes as "don't
  // show".
  const shortName = type.shortName?.trim() ?? '';
  // The short name gets a line only if it adds something: "IPL" under "ipl" is the same name, as
  // case is ignored.
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      paddingHorizontal="space4"
      paddingVertical="space3"
      borderBottomWidth={1}
      borderColor="borderDefault"
      backgroundColor="surfaceInput"
      style={{ gap: rs(10) }}
    >
      <FantasyCrest name={name} code={key} imageUrl={imageUrl} size={32} />
      <Box flex={1} minWidth={0}>
        <Text variant="labelStrong" role="heading" {...LETTER_ROOM} numberOfLines={1}>
          {name}
        </Text>
        {shortName !== '' && shortName.toLowerCase() !== name.toLowerCase() && (
          <Text variant="caption" color="textSecondary" {...LETTER_ROOM} numberOfLines={1}>
            {shortName}
          </Text>
        )}
      </Box>
      <Text variant="caption" color="textSecondary" {...LETTER_ROOM} fontVariant={['tabular-nums']}>
        {t('fantasy.contestsCount', { count })}
      </Text>
    </Box>
  );
}

/**
 * Both buttons can stand side by side, halfway through a long list.
 */
interface FooterProps {
  /** How many contests aren't shown yet. */
  hidden: number;
  expanded: boolean;
  onMore: () => void;
  onLess: () => void;
}

function LeagueFooter({ hidden, expanded, onMore, onLess }: FooterProps) {
  const { t } = useTranslation();
  const rs = useRs();
  // Hidden may be negative here, so the test is for zero or less. Returning null also avoids a
  // stray top border under a short list.
  if (hidden <= 0 && !expanded) return null;
  // The "view more" label counts everything hidden, while a press adds just one page.
  return (
    <Box
      flexDirection="row"
      justifyContent="center"
      borderTopWidth={1}
      borderColor="borderDefault"
      style={{ gap: rs(24) }}
    >
      {hidden > 0 && (
        <FooterButton label={t('fantasy.viewMore', { count: hidden })} icon="chevDown" onPress={onMore} />
      )}
      {expanded && <FooterButton label={t('common.showLess')} icon="chevUp" onPress={onLess} />}
    </Box>
  );
}

/**
 * Shared by both directions, with a minimum height that keeps the small text easy to tap.
 */
function FooterButton({ label, icon, onPress }: { label: string; icon: IconName; onPress: () => void }) {
  const rs = useRs();
  return (
    <Pressable role="button" onPress={onPress} style={pressedStyle}>
      <Box
        minHeight={rs(44)}
        flexDirection="row"
        alignItems="center"
        justifyContent="center"
        gap="space1"
        paddingHorizontal="space2"
      >
        <Text variant="labelStrong" color="brand500" {...LETTER_ROOM}>
          {label}
        </Text>
        <Icon name={icon} size={rs(14)} stroke={2} color="brand500" />
      </Box>
    </Pressable>
  );
}
