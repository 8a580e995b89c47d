/*
 * Draws one equal-width numbered box per place and colours it by comparing its index with
 * `filled`. The same two numbers feed the progressbar values for assistive technology, so the
 * picture and the announced progress agree.
 */
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

interface Props {
  filled: number;
  total: number;
}

/** One place for each player of a team; the next free one is framed. */
export function FantasyProgressBar({ filled, total }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // An infinite `total` cannot become an array length, so a limit that is not finite gives no
  // boxes and a maximum of 0.
  const places = Number.isFinite(total) ? Array.from({ length: total }, (_, place) => place) : [];
  return (
    <Box
      role="progressbar"
      aria-label={t('fantasy.playersLabel', { count: filled })}
      aria-valuemin={0}
      aria-valuemax={places.length}
      aria-valuenow={filled}
      flexDirection="row"
      gap="space1"
    >
      {places.map((place) => {
        const isFilled = place < filled;
        // With `filled` at 3, places 0 to 2 are filled and place 3, labelled 4, is framed. Once
        // `filled` reaches `total`, no place is framed.
        const isNext = place === filled;
        return (
          <Box
            key={place}
            flex={1}
            height={rs(22)}
            alignItems="center"
            justifyContent="center"
            borderRadius="xs"
            borderWidth={isNext ? 1 : 0}
            borderColor="brand600"
            backgroundColor={isFilled ? 'brand600' : isNext ? 'surfaceCard' : 'surfaceDivider'}
          >
            <Text
              variant="microStrong"
              color={isFilled ? 'textOnBrand' : isNext ? 'brand700' : 'textSecondary'}
              allowFontScaling={false}
            >
              {place + 1}
            </Text>
          </Box>
        );
      })}
    </Box>
  );
}
