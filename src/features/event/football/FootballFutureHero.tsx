/*
 * Draws the head of a competition that is still open: its title, the kind of question, the number
 * of teams and, if there is one, the favourite with its price. All but the favourite's line comes
 * ready through the props. That line takes its price and closing time from the market's live
 * entity, so it is a component of its own.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { useMarketEntity } from '@/api/useLiveMarks';
import { FootballCrest } from '@/features/sports/kit/FootballCrest';
import type { FootballFutureTeam } from '@/features/sports/matches/footballFuture';
import type { DisplayMarket } from '@/market/types';
import { footballHero } from '@/theme/mediaColors';
import { useRs } from '@/theme/theme';
import { CountdownText } from '@/ui/badges/CountdownText';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { FootballHeroFrame } from './FootballHeroFrame';

/**
 * Spread as the props of LeaderLine, so a field added here reaches it without further ado.
 */
interface Leader {
  name: string;
  /**
   * Null leaves the crest without an image, with only the name to go by.
   */
  team: FootballFutureTeam | null;
  /**
   * Where the live price starts from; the price itself is not passed along.
   */
  market: DisplayMarket;
}

interface Props {
  title: string;
  /** "Winner", "Relegation"… */
  kind: string | null;
  /**
   * Handed to the translation as count, by which i18next chooses between singular and plural.
   */
  teamCount: number;
  /** The favourite. */
  leader: Leader | null;
  onBack: () => void;
}

/** The top of a competition's screen, while nobody has won it. */
export const FootballFutureHero = memo(function FootballFutureHero({
  title,
  kind,
  teamCount,
  leader,
  onBack,
}: Props) {
  // The market hook isn't called here, since without a leader there is no market to give it, and a
  // hook can't stand behind a condition.
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <FootballHeroFrame
      onBack={onBack}
      top={
        <Text variant="captionStrong" color="textSecondary" flex={1} {...LETTER_ROOM} numberOfLines={1}>
          {t('football.futures')}
        </Text>
      }
    >
      <Box flexDirection="row" alignItems="center" gap="space3">
        <Box
          alignItems="center"
          justifyContent="center"
          flexShrink={0}
          style={{
            width: rs(56),
            height: rs(56),
            borderRadius: rs(14),
            backgroundColor: footballHero.crestTile,
          }}
        >
          <Icon name="trophy" size={rs(30)} stroke={2} color="warning500" />
        </Box>
        <Box flex={1} minWidth={0} gap="space1">
          <Text variant="h2" {...LETTER_ROOM} numberOfLines={3}>
            {title}
          </Text>
          <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="space2">
            {kind && (
              <Box borderRadius="full" paddingHorizontal="space2" maxWidth="100%" style={PILL}>
                <Text variant="metaStrong" {...LETTER_ROOM} numberOfLines={1}>
                  {kind}
                </Text>
              </Box>
            )}
            <Text variant="caption" {...LETTER_ROOM} numberOfLines={1}>
              {t('football.teamsCount', { count: teamCount })}
            </Text>
          </Box>
        </Box>
      </Box>
      {leader && <LeaderLine {...leader} />}
    </FootballHeroFrame>
  );
});

/**
 * Mounted only with a leader, so its hook always has a market. A change of price renders this line
 * again and leaves the rest of the hero alone.
 */
function LeaderLine({ name, team, market }: Leader) {
  const { t } = useTranslation();
  // The percentage is printed as it comes, without rounding here. Where the closing time is
  // missing, the countdown is left out and the price stands alone.
  const { yes, closesAtIso } = useMarketEntity(market);
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space3"
      padding="space3"
      borderRadius="lg"
      borderWidth={1}
      style={{ backgroundColor: footballHero.card, borderColor: footballHero.cardBorder }}
    >
      <FootballCrest uri={team?.imageUrl ?? null} name={name} size={28} />
      <Box flex={1} minWidth={0}>
        <Text variant="meta" {...LETTER_ROOM} numberOfLines={1}>
          {t('football.futureFavourite')}
        </Text>
        <Text variant="cardTitle" {...LETTER_ROOM} numberOfLines={1}>
          {name}
        </Text>
      </Box>
      <Box alignItems="flex-end" flexShrink={0}>
        <Text variant="scoreValue" fontVariant={['tabular-nums']}>{`${yes}%`}</Text>
        {closesAtIso && (
          <CountdownText
            targetIso={closesAtIso}
            prefix={`${t('football.futureCloses')} `}
            spacedUnits
            variant="meta"
          />
        )}
      </Box>
    </Box>
  );
}

/**
 * Stands below the components that use it, which works because they read it only when they render,
 * after the whole module has run. Outside of them it also stays the same object in every render.
 */
const PILL = { paddingVertical: 2, backgroundColor: footballHero.card };
