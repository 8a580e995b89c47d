import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

import { transformSync } from '@babel/core';

const root = path.join(__dirname, '..');
const sources = readdirSync(root, { recursive: true, encoding: 'utf8' })
  .filter((file) => /\.tsx?$/.test(file) && !/\.(test|web)\./.test(file))
  .map((file) => path.join(root, file));

const KITS = ['react-native-reanimated', 'react-native-worklets'];
/** Functions that can run there, from every caller or from the kit of the sheets. */
const HANDED_IN = [
  'CrashGraph write',
  'useSheetDrag handleOnStart',
  'useSheetDrag handleOnChange',
  'useSheetDrag handleOnEnd',
];

/** One name for a function of ours, from the file that has it and from those that import it. */
const nameOf = (file: string, name: string) => `${path.parse(file).name} ${name}`;

function readWorklets(file: string) {
  const source = readFileSync(file, 'utf8');
  if (!/worklet|reanimated|gesture/.test(source)) return { made: [], called: [] };
  const options = { disableSourceMaps: true };
  const code =
    transformSync(source, {
      filename: file,
      configFile: false,
      plugins: [['react-native-worklets/plugin', options]],
      parserOpts: { plugins: ['typescript', 'jsx'] },
    })?.code ?? '';

  const imports = [...code.matchAll(/^import [^;]*?\{([^}]*)\} from '([^']+)'/gm)];
  const homeOf = (name: string) =>
    imports.find(([, names = '']) => names.split(/\W+/).includes(name))?.[2] ?? file;
  const called = [...code.matchAll(/^ *code: (".*"),?$/gm)].flatMap(([, text = '']) => {
    const worklet = JSON.parse(text) as string;
    const fromOutside = /const\{([^}]*)\}=this\.__closure/.exec(worklet)?.[1]?.split(',') ?? [];
    return fromOutside
      .filter((name) => new RegExp(`(?<![\\w$]|(?<!\\.)\\.)${name}\\(`).test(worklet))
      .filter((name) => !KITS.includes(homeOf(name)))
      .map((name) => nameOf(homeOf(name), name));
  });
  const made = [...code.matchAll(/\bconst (\w+) = function \w+Factory\(/g)];
  return { made: made.map(([, name = '']) => nameOf(file, name)), called };
}

/**
 * What runs in an animation does so in a second engine on the phone, and ends the app when it calls a function that only the
 * first one has. Browsers and jest have one engine and don't notice.
 */
test('animations call only what can run in them', () => {
  const worklets = sources.map(readWorklets);
  const made = new Set([...worklets.flatMap((file) => file.made), ...HANDED_IN]);
  const called = worklets.flatMap((file) => file.called);
  expect(called).toContain('rotation quatSlerp');
  expect(called.filter((name) => !made.has(name))).toEqual([]);
});
