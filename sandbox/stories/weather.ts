import type { World } from '../world';
import type { CITIES } from './names';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
/** Between the warmest hour, three in the afternoon, and the coldest. */
const DAILY_SWING = 10;

/** The weather of a city now. It changes by the hour, and is the same for everybody who asks. */
export function weatherOf(world: World, { cityId, utcHours, high, rain }: (typeof CITIES)[number]) {
  const localMs = world.now() + utcHours * HOUR_MS;
  const hour = (localMs % DAY_MS) / HOUR_MS;
  const day = world.random.fork(`${cityId} ${Math.floor(localMs / DAY_MS)}`);
  const highC = high + Math.round(day.normal() * 2);
  const random = world.random.fork(`${cityId} ${Math.floor(localMs / HOUR_MS)}`);
  const warmth = (1 + Math.cos(((hour - 15) / 12) * Math.PI)) / 2;
  const tempC = Number((highC - DAILY_SWING * (1 - warmth)).toFixed(1));
  const isRaining = random.next() < rain;
  const cloudCover = isRaining ? random.whole(70, 100) : random.whole(0, 90);
  const windKmh = random.whole(3, 28);
  return {
    tempC,
    feelsLikeC: Number((tempC - windKmh / 12).toFixed(1)),
    humidityPct: random.whole(isRaining ? 75 : 35, isRaining ? 98 : 75),
    windKmh,
    weatherCode: codeOf(isRaining, cloudCover, tempC, random.next()),
    isDay: hour >= 6 && hour < 18,
    cloudCover,
    rainMm: isRaining ? random.whole(2, 80) / 10 : 0,
    today: { highC, lowC: highC - DAILY_SWING, rainChancePct: Math.round(rain * 100) },
  };
}

/** As the WMO numbers them. */
function codeOf(isRaining: boolean, cloudCover: number, tempC: number, luck: number) {
  if (!isRaining) return cloudCover > 80 ? 3 : cloudCover > 40 ? 2 : cloudCover > 15 ? 1 : 0;
  if (tempC < 1) return luck < 0.7 ? 71 : 85;
  if (luck < 0.15) return 95;
  return luck < 0.4 ? 51 : luck < 0.7 ? 61 : 80;
}
