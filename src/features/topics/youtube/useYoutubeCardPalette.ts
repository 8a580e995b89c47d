/*
 * Picks the dark or light YouTube card colours by the current appearance.
 */
import { useIsDarkAppearance } from '@/theme/theme';
import { youtubeCardDark, youtubeCardLight } from '@/theme/topicColors';

export const useYoutubeCardPalette = () => (useIsDarkAppearance() ? youtubeCardDark : youtubeCardLight);
