/*
 * Draws a centred card with a picture, a heading and, where one is given, a line of description
 * below it. The picture is hidden from screen readers, so the title is what they come to first.
 */
import { useRs } from '@/theme/theme';
import { Box, Card, Text } from '@/ui/primitives';

import { SvgIllustrationEmptyPortfolio } from './SvgIllustrationEmptyPortfolio';

/** Stands in place of a list that has nothing to show. */
export function PortfolioSectionEmpty({ title, description }: { title: string; description?: string }) {
  // Serves as width and height, so the picture stays square.
  const size = useRs()(96);
  return (
    <Card
      alignItems="center"
      gap="space2"
      marginHorizontal="pageGutter"
      padding="space4"
      paddingVertical="space10"
    >
      <Box aria-hidden>
        <SvgIllustrationEmptyPortfolio width={size} height={size} />
      </Box>
      <Text variant="h3" role="heading" textAlign="center">
        {title}
      </Text>
      {description && (
        <Text variant="body" color="textSecondary" textAlign="center">
          {description}
        </Text>
      )}
    </Card>
  );
}
