/*
 * Paints a card's gradient in the weather colours of the current appearance.
 */
import { CardGradient } from '../CardGradient';
import { useWeatherPalette } from './weatherPalette';

export function WeatherGradient({ id }: { id: string }) {
  const { gradStart, gradEnd } = useWeatherPalette();
  return <CardGradient id={id} start={gradStart} end={gradEnd} />;
}
