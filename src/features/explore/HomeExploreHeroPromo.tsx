import { useTheme } from '@/theme/theme';
import { useTabScreenOverlayHeights } from '@/ui/frames/tabScreenContexts';
import { Box } from '@/ui/primitives';

/** Brings what follows it right under a header that lies over the page. Takes no room without one. */
export function HomeExploreHeroPromo() {
  const { collapsed, expanded } = useTabScreenOverlayHeights();
  const { colors } = useTheme();
  return (
    <Box
      style={{
        marginTop: collapsed > 0 ? -collapsed : undefined,
        paddingTop: expanded > 0 ? expanded : undefined,
        backgroundColor: colors.surfacePage,
      }}
    />
  );
}
