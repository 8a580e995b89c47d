/*
 * Lays out two buttons of equal width in a footer, with an optional line of text above them. It
 * decides nothing itself: the caller passes the titles, the disabled flags and the handlers for
 * the step that is showing.
 */
import { Button } from '@/ui/buttons/Button';
import { FooterBar } from '@/ui/frames/FooterBar';
import { Box, Text } from '@/ui/primitives';

interface Props {
  secondaryTitle: string;
  secondaryDisabled?: boolean;
  onSecondary: () => void;
  primaryTitle: string;
  primaryDisabled?: boolean;
  onPrimary: () => void;
  /**
   * Tells why a button is closed, for instance. Null or undefined leaves the line out, so the
   * footer takes no extra height.
   */
  note?: string | null;
}

/** The two ways on from a step, below its content. */
export function FantasyTeamBar({
  secondaryTitle,
  secondaryDisabled = false,
  onSecondary,
  primaryTitle,
  primaryDisabled = false,
  onPrimary,
  note,
}: Props) {
  return (
    <FooterBar surface="surfaceCard">
      {note && (
        <Text variant="caption" textAlign="center">
          {note}
        </Text>
      )}
      <Box flexDirection="row" gap="space3">
        <Box flex={1}>
          <Button
            variant="secondary"
            title={secondaryTitle}
            disabled={secondaryDisabled}
            onPress={onSecondary}
          />
        </Box>
        <Box flex={1}>
          <Button title={primaryTitle} disabled={primaryDisabled} onPress={onPrimary} />
        </Box>
      </Box>
    </FooterBar>
  );
}
