/** What a weather code means, and what is drawn for it. */

/** By the codes of the World Meteorological Organization, both ends included. */
const CODES = [
  [0, 0, 'clear'],
  [1, 1, 'mainlyClear'],
  [2, 2, 'partlyCloudy'],
  [3, 3, 'overcast'],
  [45, 45, 'fog'],
  [48, 48, 'fog'],
  [51, 55, 'drizzle'],
  [56, 57, 'freezingDrizzle'],
  [61, 65, 'rain'],
  [66, 67, 'freezingRain'],
  [71, 75, 'snow'],
  [77, 77, 'snow'],
  [80, 82, 'rainShowers'],
  [85, 86, 'snowShowers'],
  [95, 99, 'thunderstorm'],
] as const;

export type WeatherConditionKey = (typeof CODES)[number][2] | 'unknown';

export function weatherCondition(code: number | null | undefined): { key: WeatherConditionKey } {
  const row = CODES.find(([from, to]) => typeof code === 'number' && code >= from && code <= to);
  return { key: row?.[2] ?? 'unknown' };
}

export interface WeatherScene {
  body: 'sun' | 'moon' | null;
  /** "two" has one cloud behind the other. */
  cloud: 'one' | 'two' | 'storm' | null;
  /** The body is small then, at the right. */
  bodyBehind: boolean;
  fall: 'drizzle' | 'rain' | 'snow' | null;
  fog: boolean;
  bolt: boolean;
}

const EMPTY: WeatherScene = {
  body: null,
  cloud: null,
  bodyBehind: false,
  fall: null,
  fog: false,
  bolt: false,
};

/** Without a word on daylight it is day. */
export function artScene(condition: WeatherConditionKey, isDay: boolean | null): WeatherScene {
  const body = isDay === false ? 'moon' : 'sun';
  switch (condition) {
    case 'clear':
      return { ...EMPTY, body };
    case 'mainlyClear':
    case 'partlyCloudy':
      return { ...EMPTY, body, cloud: 'one', bodyBehind: true };
    case 'overcast':
      return { ...EMPTY, cloud: 'two' };
    case 'fog':
      return { ...EMPTY, cloud: 'one', fog: true };
    case 'drizzle':
    case 'freezingDrizzle':
      return { ...EMPTY, cloud: 'one', fall: 'drizzle' };
    case 'rain':
    case 'freezingRain':
    case 'rainShowers':
      return { ...EMPTY, cloud: 'two', fall: 'rain' };
    case 'snow':
    case 'snowShowers':
      return { ...EMPTY, cloud: 'one', fall: 'snow' };
    case 'thunderstorm':
      return { ...EMPTY, cloud: 'storm', fall: 'rain', bolt: true };
    default:
      return { ...EMPTY, cloud: 'one' };
  }
}
