/** Whatever a server sends, each reader of this folder makes plain data of it. */
import fc from 'fast-check';
import { readdirSync, readFileSync } from 'node:fs';

type Reader = (body: unknown) => unknown;

const IS_READER = /^(coerce|parse|as)[A-Z]/;

const readers = readdirSync(__dirname)
  .filter((file) => /(?<!\.test|\.native)\.ts$/.test(file))
  .filter((file) =>
    /^export (const|function) (coerce|parse|as)[A-Z]/m.test(readFileSync(`${__dirname}/${file}`, 'utf8')),
  )
  .flatMap((file) => Object.entries<Reader>(require(`./${file}`)))
  .filter(([name]) => IS_READER.test(name));

const hash = (text: string) =>
  text.split('').reduce((sum, char) => (sum * 31 + char.charCodeAt(0)) % 9973, 7);

/** A record that has every field anybody asks for: one of the values, a list or another such record. */
function recordOfAll(values: unknown[], seed: string, depth = 0): object {
  const get = (_none: object, name: string | symbol) => {
    if (typeof name === 'symbol' || name === 'toJSON') return undefined;
    const inner = seed + name;
    const choice = hash(inner);
    const record = (ending: number) => recordOfAll(values, inner + ending, depth + 1);
    if (depth < 5 && choice % 4 === 0) return record(0);
    if (depth < 5 && choice % 4 === 1) return [record(0), null, record(1), record(2), record(3)];
    return values[choice % values.length];
  };
  return new Proxy(
    {},
    {
      get,
      has: () => true,
      // for those who take a record as it is
      ownKeys: () => ['type', 'over'],
      getOwnPropertyDescriptor: () => ({ enumerable: true, configurable: true }),
    },
  );
}

const TEXTS = ['', '  ', '12.5', '1e999', '2026-02-30', '2026-02-03T10:00:00Z', 'yes', 'email', 'query'];
const values = fc.array(
  fc.oneof(
    fc.jsonValue({ maxDepth: 1 }),
    fc.constantFrom(...TEXTS),
    fc.constantFrom(null, true, 7, -1, 2 ** 53),
  ),
  { minLength: 5 },
);

/** JSON has no such numbers: the cache would not be what a server can have said. */
function isPlain(_field: string, value: unknown) {
  if (typeof value === 'number' && !Number.isFinite(value)) throw new Error(`${value} in the record`);
  return value;
}

test.each(readers)('%s', (name, read) => {
  const isForRows = /Row$|Position$/.test(name); // only ever given records
  fc.assert(
    fc.property(values, fc.string(), (sent, seed) => {
      const bodies = [recordOfAll(sent, seed), ...(isForRows ? [] : sent)];
      bodies.forEach((body) => JSON.stringify(read(body), isPlain));
    }),
    { numRuns: 500 },
  );
});
