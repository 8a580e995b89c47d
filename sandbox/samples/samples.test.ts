/*
 * Feeds each sample maker its own output after a trip through JSON and expects an equal row.
 */
import { readdirSync } from 'node:fs';

type Sample = (fields?: object) => object;

/**
 * A parameter with a default leaves `length` at 0, which tells the makers from functions that need
 * an argument.
 */
const samples = readdirSync(__dirname)
  .filter((file) => !/test|sampleOf/.test(file))
  .flatMap((file) => Object.entries<Sample>(require(`./${file}`)))
  .filter(([, sample]) => typeof sample === 'function' && sample.length === 0);

test.each(samples)('%s is the same once it was sent as a part of an answer', (_name, sample) => {
  const sent: object = JSON.parse(JSON.stringify(sample()));
  expect(sample(sent)).toEqual(sample());
});
