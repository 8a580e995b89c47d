/*
 * Shows a round picture for a side and hands `Picture` a circle of the same size with initials as
 * its fallback, so the layout is alike in both cases.
 */
import { useRs } from '@/theme/theme';
import { Picture } from '@/ui/Picture';
import { Box, Text } from '@/ui/primitives';

interface Props {
  name: string;
  code: string;
  imageUrl?: string | null;
  size?: number;
}

/** Two letters or digits of a name. */
export function fantasyInitials(preferred: string, fallback: string): string {
  // The fallback counts only when `preferred` is empty: "--" gives "?", even beside a usable name.
  // "r-1x" becomes "r1x" and then "R1"; letters outside a to z are dropped.
  const plain = (preferred || fallback).replace(/[^a-z0-9]/gi, '');
  return (plain || '?').slice(0, 2).toUpperCase();
}

/** A side's picture, or its initials. */
export function FantasyCrest({ name, code, imageUrl, size = 40 }: Props) {
  const rs = useRs();
  const circle = { width: rs(size), height: rs(size), borderRadius: rs(size) / 2 };
  return (
    <Picture
      uri={imageUrl}
      label={name || code}
      style={circle}
      fallback={
        <Box
          role="img"
          aria-label={name || code}
          style={circle}
          flexShrink={0}
          alignItems="center"
          justifyContent="center"
          borderWidth={1}
          borderColor="borderStrong"
          backgroundColor="surfacePage"
        >
          <Text variant="labelStrong" numberOfLines={1} allowFontScaling={false}>
            {fantasyInitials(code, name)}
          </Text>
        </Box>
      }
    />
  );
}
