/*
 * Shows the games tab as a grid with three columns, filled from useCasinoLobby. CASINO_GAMES gives
 * the order, and the lobby's entries decide which games appear. The content is a skeleton while
 * loading with no entries yet, a card when no game has anything on, or else the tiles. Skeleton
 * and tiles share their width and shape, so that little moves when the games come.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useWindowDimensions } from 'react-native';

import { CASINO_GAMES } from '@/market/identity';
import { WEB_APP_MAX_WIDTH } from '@/theme/layout';
import { useRs, useTheme } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';
import { TabScreen } from '@/ui/frames/TabScreen';
import { Box, Text } from '@/ui/primitives';

import { CasinoGameTile, TILE_SHAPE } from './CasinoGameTile';
import { useCasinoLobby } from './useCasinoLobby';

const COLUMNS = 3;
/** An answer that is quicker than this brings the games without a skeleton before them. */
const SKELETON_AFTER_MS = 200;

/** The games tab. */
export function TavelleScreen() {
  const { t } = useTranslation();
  const { bySlug, loading, refetch } = useCasinoLobby();
  const width = useTileWidth();
  // A game needs an entry with a current round, a live match or a next match; flatMap leaves out
  // the others and keeps the order.
  const shown = CASINO_GAMES.flatMap((game) => {
    const entry = bySlug.get(game.slug);
    return entry && (entry.currentRound || entry.liveMatches > 0 || entry.nextMatch) ? [{ game, entry }] : [];
  });

  const content = () => {
    // Loading again with entries at hand leaves the tiles in place.
    if (loading && bySlug.size === 0) return <LobbySkeleton tileWidth={width} />;
    if (shown.length === 0) {
      return (
        <EmptyStateCard
          icon="dice"
          title={t('casino.gamesNotLiveTitle')}
          description={t('casino.gamesNotLiveBody')}
        />
      );
    }
    return (
      <Box gap="space4" padding="pageGutter">
        <Text variant="body" color="textSecondary">
          {t('casino.tavelleSubtitle')}
        </Text>
        <TileGrid>
          {shown.map(({ game, entry }) => (
            <CasinoGameTile key={game.slug} game={game} entry={entry} width={width} />
          ))}
        </TileGrid>
        <Text variant="caption" textAlign="center">
          {t('casino.moreGamesSoon')}
        </Text>
      </Box>
    );
  };
  // The spinner goes at once: the tiles tell what is new.
  return <TabScreen onRefresh={refetch}>{content()}</TabScreen>;
}

function useTileWidth() {
  const { width } = useWindowDimensions();
  const { spacing } = useTheme();
  // Must be the same gap as in TileGrid, or the widths worked out here no longer fit its rows.
  const gap = useRs()(12);
  // A window of 390 below the maximum width, with gutters of 16 and gaps of 12, leaves 390 - 32 -
  // 24 = 334, so 111 for each tile. Rounding up could push the third tile onto the next row.
  const room = Math.min(width, WEB_APP_MAX_WIDTH) - 2 * spacing.pageGutter - (COLUMNS - 1) * gap;
  return Math.floor(room / COLUMNS);
}

function TileGrid({ children }: { children: ReactNode }) {
  const gap = useRs()(12);
  return (
    <Box flexDirection="row" flexWrap="wrap" style={{ gap }}>
      {children}
    </Box>
  );
}

function LobbySkeleton({ tileWidth }: { tileWidth: number }) {
  const rs = useRs();
  const [isDue, setIsDue] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsDue(true), SKELETON_AFTER_MS);
    // An answer that comes before the timer unmounts the skeleton, and the timer must go with it.
    return () => clearTimeout(timer);
  }, []);
  if (!isDue) return null;
  return (
    <Box gap="space4" padding="pageGutter">
      <SkeletonBlock width="72%" height={rs(18)} />
      <TileGrid>
        {CASINO_GAMES.map(({ slug }) => (
          <SkeletonBlock key={slug} width={tileWidth} height={tileWidth / TILE_SHAPE} borderRadius="lg" />
        ))}
      </TileGrid>
    </Box>
  );
}
