/*
 * Draws one entry of the user as a pressable card: contest title and fee on top, then chips for
 * team, points and standing, and a prize row if there is a prize. Everything shown is worked out
 * from the entry before the markup, so that the spoken label and the visible texts come from the
 * same values. The card is memoised and is drawn again only when its entry, the onOpen callback or
 * the language changes.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { StatusPill } from '@/ui/badges/StatusPill';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { type ChipLook, FantasyEntryChip, OUTSIDE_ENTRY, PLAIN_CHIP } from '../contest/FantasyEntryChip';
import { cleanContestTitle, fantasyMinorNumber, fantasySizeName, formatFantasyMinor } from '../data/contests';
import type { FantasyMyEntry } from '../data/entries';
import { formatFantasyPoints } from '../data/format';

interface Props {
  entry: FantasyMyEntry;
  onOpen: (contestNo: string) => void;
}

/**
 * For chips that have nothing to point out yet, such as no points or no rank.
 */
const QUIET: ChipLook = { ...PLAIN_CHIP, ink: 'textSecondary' };
const GOLD: ChipLook = {
  fill: 'medalGoldTint',
  border: 'medalGoldRing',
  icon: 'medalGoldText',
  ink: 'medalGoldText',
};
const SILVER: ChipLook = {
  fill: 'medalSilverTint',
  border: 'borderDefault',
  icon: 'medalSilverText',
  ink: 'medalSilverText',
};
/**
 * Ranks 2 and 3 share one look. A rank that isn't here, such as 4, gets undefined, and the card
 * falls back to the plain chip.
 */
const MEDALS: Record<number, ChipLook> = { 1: GOLD, 2: SILVER, 3: SILVER };

/**
 * The standing of an entry that has no rank and no entry in OUTSIDE_ENTRY. The const assertion
 * keeps icon and text as literal types, which a typed icon name or text key needs.
 */
const SCHEDULED = { icon: 'clock', text: 'fantasy.scheduled', look: QUIET } as const;
/**
 * With these statuses a prize is worded as won. With any other it is only a place in the winning
 * zone, which may still be lost.
 */
const FINAL = ['settled', 'completed'];

/** One of the user's entries in the contests of a match. */
export const FantasyMyEntryCard = memo(function FantasyMyEntryCard({ entry, onOpen }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { contestNo, contestTitle, matchTitle, teamLabel, status, points } = entry;
  // Cleaning can leave nothing of the contest's title; the match's title then stands in, so the
  // card has a heading.
  const title = cleanContestTitle(contestTitle, matchTitle) || matchTitle;
  // Null for a size that has no name; the badge is then left out.
  const size = fantasySizeName(entry.size, t);
  // Servers name their contests in English.
  const isInTitle = (name = '') => name !== '' && title.toLowerCase().includes(name.toLowerCase());
  // The badge would repeat a title that already says the size. Both the translated name and the
  // raw value are looked for: with the title "Mega Contest" and the raw size "mega" it is hidden,
  // even if the user's language has another word for it.
  const showsSize = size !== null && !isInTitle(size) && !isInTitle(entry.size);
  const pointsText = t('fantasy.points', { points: formatFantasyPoints(points) });
  // A missing rank becomes 0, and 0 counts as unranked.
  const rank = entry.rank ?? 0;
  // Found for the statuses that have a look and a text of their own. These win over the rank, so
  // such an entry shows its status even if it has a rank.
  const outside = OUTSIDE_ENTRY.get(status);
  const standing = outside ?? SCHEDULED;
  // Rank 2 gives "#2" with a trophy in silver, and rank 7 gives "#7" with a trophy in the plain
  // look. Rank 0 gives the scheduled text with its clock.
  const isRanked = !outside && rank > 0;
  const standingText = isRanked ? `#${rank}` : t(standing.text);
  // Null for a prize of zero, which leaves out both the row at the bottom and its part of the
  // spoken label.
  const prize = fantasyMinorNumber(entry.prizeMinor) > 0 ? formatFantasyMinor(entry.prizeMinor) : null;
  const prizeText = t(FINAL.includes(status) ? 'fantasy.prizeWon' : 'fantasy.inWinningZone');
  // Read out as one sentence after another. Empty parts are filtered out before joining, so that
  // no prize or an empty team label leaves no stray full stop.
  const label = [title, teamLabel, standingText, pointsText, prize && `${prizeText} ${prize}`];

  return (
    <Pressable role="button" aria-label={label.filter(Boolean).join('. ')} onPress={() => onOpen(contestNo)}>
      {({ pressed }) => (
        <Box
          overflow="hidden"
          borderWidth={1}
          borderColor={pressed ? 'brand500' : 'borderDefault'}
          borderRadius="lg"
          backgroundColor="surfaceCard"
          style={pressed && { opacity: 0.92, transform: [{ scale: 0.985 }] }}
        >
          <Box
            flexDirection="row"
            alignItems="center"
            gap="space2"
            paddingHorizontal="space3"
            paddingTop="space3"
            paddingBottom="space2"
          >
            <Box flex={1} minWidth={0} flexDirection="row" alignItems="center" gap="space2">
              {status === 'live' && (
                <Box flexShrink={0}>
                  <StatusPill compact>{t('fantasy.live')}</StatusPill>
                </Box>
              )}
              <Text variant="amountStrong" {...LETTER_ROOM} flexShrink={1} numberOfLines={2}>
                {title}
              </Text>
              {showsSize && (
                <Box paddingHorizontal="space1" borderRadius="sm" backgroundColor="surfaceInput">
                  <Text variant="microBold" color="textSecondary" {...LETTER_ROOM}>
                    {size}
                  </Text>
                </Box>
              )}
            </Box>
            <Fee entry={entry} />
          </Box>
          <Box
            flexDirection="row"
            alignItems="center"
            gap="space2"
            paddingHorizontal="space3"
            paddingVertical="space2"
            borderTopWidth={1}
            borderColor="borderDefault"
            backgroundColor="surfaceInput"
          >
            <Box flex={1} flexDirection="row" flexWrap="wrap" gap="space2">
              <FantasyEntryChip icon="shirt" look={{ ...PLAIN_CHIP, icon: 'brand600' }}>
                {teamLabel}
              </FantasyEntryChip>
              <FantasyEntryChip
                icon="zap"
                look={(points ?? 0) > 0 ? { ...PLAIN_CHIP, icon: 'warning500' } : QUIET}
              >
                {pointsText}
              </FantasyEntryChip>
              <FantasyEntryChip
                icon={isRanked ? 'trophy' : standing.icon}
                look={isRanked ? (MEDALS[rank] ?? PLAIN_CHIP) : standing.look}
              >
                {standingText}
              </FantasyEntryChip>
            </Box>
            <Box
              width={rs(26)}
              height={rs(26)}
              alignItems="center"
              justifyContent="center"
              borderWidth={1}
              borderRadius="full"
              borderColor={pressed ? 'brand600' : 'borderDefault'}
              backgroundColor={pressed ? 'brand600' : 'surfaceCard'}
            >
              <Icon name="chevRight" size={rs(14)} color={pressed ? 'textOnBrand' : 'textSecondary'} />
            </Box>
          </Box>
          {prize && (
            <Box
              flexDirection="row"
              alignItems="center"
              gap="space1"
              paddingHorizontal="space3"
              paddingVertical="space1"
              borderTopWidth={1}
              borderColor="yes100"
              backgroundColor="yes50"
            >
              <Icon name="award" size={rs(13)} color="yes700" />
              <Text variant="microBold" color="yes700" {...LETTER_ROOM} flex={1} numberOfLines={1}>
                {prizeText}
              </Text>
              <Text variant="captionStrong" color="yes700" {...LETTER_ROOM} fontVariant={['tabular-nums']}>
                {prize}
              </Text>
            </Box>
          )}
        </Box>
      )}
    </Pressable>
  );
});

/**
 * The fee badge. A fee of zero shows the words for free entry, in the same colours as the prize
 * row, instead of an amount.
 */
function Fee({ entry: { entryFeeMinor } }: { entry: FantasyMyEntry }) {
  const { t } = useTranslation();
  // Compared as a number, not as the raw value, so the way a zero is written doesn't matter.
  const isFree = fantasyMinorNumber(entryFeeMinor) === 0;
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space1"
      paddingHorizontal="space2"
      paddingVertical="space1"
      borderWidth={1}
      borderRadius="full"
      borderColor={isFree ? 'yes500' : 'borderDefault'}
      backgroundColor={isFree ? 'yes50' : 'surfaceInput'}
    >
      <Text variant="meta" color={isFree ? 'yes700' : 'textSecondary'} {...LETTER_ROOM}>
        {t('fantasy.entryFeeLabel')}:
      </Text>
      <Text
        variant="captionStrong"
        color={isFree ? 'yes700' : 'textPrimary'}
        {...LETTER_ROOM}
        fontVariant={['tabular-nums']}
      >
        {isFree ? t('fantasy.freeEntry') : formatFantasyMinor(entryFeeMinor)}
      </Text>
    </Box>
  );
}
