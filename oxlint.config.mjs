// Who may import whom. `npm run lint` holds both tables; types may come from anywhere, and tests import what they need.

/** A file imports from its own layer and from those to the right of it. */
const LAYERS = [
  'routes',
  'shell',
  'features',
  'ui',
  'navigation',
  'realtime',
  'orders',
  'api',
  'auth',
  'market',
  'i18n',
  'theme',
  'core',
];

/** Areas of `features/` that others may use; to the rest leads an address (`navigation/`). */
const SERVES = {
  feed: [
    'explore',
    'topics',
    'sports',
    'event',
    'market-detail',
    'portfolio',
    'search',
    'social',
    'settings',
    'wallet',
    'fantasy',
  ],
  explore: ['search'],
  topics: ['explore', 'sports', 'event', 'trade', 'market-detail', 'search'],
  sports: ['explore', 'event', 'trade', 'market-detail', 'portfolio', 'fantasy'],
  portfolio: ['market-detail', 'wallet', 'social', 'fantasy'],
  'sign-in': ['wallet', 'settings', 'social', 'fantasy'],
  event: ['fantasy', 'market-detail'],
  social: ['fantasy'],
  trade: ['market-detail'],
  wallet: ['growth', 'social', 'fantasy'],
};

/**
 * The names after the spread have no entry in SERVES, so closedAreas shuts them to the other
 * areas. A folder that is missing here gets only the override of the whole features layer.
 */
const AREAS = [
  ...Object.keys(SERVES),
  'market-detail',
  'casino',
  'growth',
  'settings',
  'search',
  'fantasy',
  'notifications',
  'design-system',
];

/**
 * The pattern is anchored at both ends, so it stops the bare package name while
 * 'lucide-react-native/icons/bell' passes.
 */
const SINGLE_ICONS = {
  regex: '^lucide-react-native$',
  message: "Import the single icon: 'lucide-react-native/icons/bell'.",
  allowTypeImports: true,
};

const restrict = (...patterns) => ['error', { patterns: [SINGLE_ICONS, ...patterns] }];

/** An override replaces the whole rule, so each folder's holds all that applies to it. */
const imports = (folder, ...patterns) => ({
  files: [`src/${folder}/**`],
  excludeFiles: ['**/*.test.ts', '**/*.test.tsx', '**/*.fixture.ts'],
  rules: { 'no-restricted-imports': restrict(...patterns) },
});

/**
 * Builds a regex group: ['ui', 'api'] becomes (ui|api). Names go in unescaped.
 */
const anyOf = (names) => `(${names.join('|')})`;

/**
 * For ui the group is (routes|shell|features), so '@/features/feed' and '../../shell/x' are
 * refused, while './x' can't match. It relies on the order of LAYERS.
 */
const layersAbove = (layer) => ({
  regex: `^(@/|(\\.\\./)+)${anyOf(LAYERS.slice(0, LAYERS.indexOf(layer)))}/`,
  message: `This file lies in ${layer}/, below what it imports.`,
  allowTypeImports: true,
});

/**
 * SERVES is read backwards here, from the user to what it uses. For trade, only topics and sports
 * list it, so every area but those two and trade itself ends up in the pattern.
 */
const closedAreas = (area) => ({
  regex: `^(@/features/|(\\.\\./)+)${anyOf(AREAS.filter((other) => other !== area && !SERVES[other]?.includes(area)))}/`,
  message: `${area} doesn't use that area: lead there by address, or put what both need into ui/, api/ or orders/.`,
  allowTypeImports: true,
});

/**
 * A file in features/feed matches two overrides, and the later one replaces the earlier. So the
 * areas come after the layers and repeat layersAbove('features'). The first layer has nothing
 * above it and keeps the plain rule.
 */
export default {
  plugins: ['typescript', 'react', 'import', 'oxc', 'unicorn', 'promise'],
  categories: { correctness: 'error' },
  ignorePatterns: [
    'dist',
    'dist-android',
    'dist-fantasy',
    'dist-dev',
    'dist-release',
    '.stage',
    '.bench',
    'android',
    '.expo',
  ],
  rules: {
    'react/rules-of-hooks': 'error',
    'react/exhaustive-deps': 'error',
    'react/jsx-key': 'error',
    'import/no-cycle': 'error',
    'typescript/no-floating-promises': 'error',
    'typescript/no-misused-promises': ['error', { checksVoidReturn: false }],
    'typescript/strict-boolean-expressions': [
      'error',
      {
        allowNumber: false,
        allowNullableNumber: false,
        allowString: true,
        allowNullableString: true,
        allowNullableBoolean: true,
        allowNullableObject: true,
        allowNullableEnum: true,
        allowAny: true,
      },
    ],
    'no-restricted-imports': restrict(),
  },
  overrides: [
    ...LAYERS.slice(1).map((layer) => imports(layer, layersAbove(layer))),
    ...AREAS.map((area) => imports(`features/${area}`, layersAbove('features'), closedAreas(area))),
    { files: ['e2e/**'], rules: { 'no-empty-pattern': 'off', 'react/rules-of-hooks': 'off' } },
  ],
};
