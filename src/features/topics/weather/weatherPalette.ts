/*
 * Picks the weather colours for cards and for art by whether the appearance is dark.
 */
import { useIsDarkAppearance } from '@/theme/theme';
import { weatherArtDark, weatherArtLight, weatherCardDark, weatherCardLight } from '@/theme/topicColors';

export const useWeatherPalette = () => (useIsDarkAppearance() ? weatherCardDark : weatherCardLight);
export const useWeatherArtPalette = () => (useIsDarkAppearance() ? weatherArtDark : weatherArtLight);
