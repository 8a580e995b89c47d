/*
 * Describes a flag for a city's weather and adds no routes.
 */
import type { Controls } from '../control';

export const controls: Controls = {
  flags: {
    'weather:{cityId}': '{ weatherCode?, isDay?, … } keeps the weather of a city so; null lets it go',
  },
};
