const expo = require('jest-expo/android/jest-preset');

const SOURCES = '\\.[jt]sx?$';
const transform = { [SOURCES]: ['<rootDir>/test/transform.js', expo.transform[SOURCES][1]] };
// Shipped as ES modules, which jest cannot read untranspiled.
const esm = ['react-redux', '@reduxjs/toolkit', 'immer', '@noble', 'redux-persist', '@gorhom/bottom-sheet'];
const [nodeModules, ...others] = expo.transformIgnorePatterns;

/** Rules and servers: plain Node, no React Native. */
const pure = {
  id: 'pure',
  displayName: 'pure',
  testEnvironment: 'node',
  setupFilesAfterEnv: ['<rootDir>/test/patience.js'],
  transform,
  testMatch: ['<rootDir>/{src,sandbox}/**/*.test.ts'],
  transformIgnorePatterns: ['/node_modules/(?!@noble/|expo/virtual/)'],
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1' },
  modulePathIgnorePatterns: ['<rootDir>/.stage/', '<rootDir>/dist'],
};

/** Components and screens, as on Android. */
const ui = {
  id: 'ui',
  displayName: 'ui',
  preset: 'jest-expo/android',
  transform,
  testMatch: ['<rootDir>/src/**/*.test.tsx'],
  fakeTimers: { enableGlobally: true },
  resolver: 'react-native-worklets/jest/resolver.js',
  setupFiles: ['react-native-gesture-handler/jestSetup', '<rootDir>/test/setup.js'],
  setupFilesAfterEnv: ['<rootDir>/test/setup-after.js'],
  transformIgnorePatterns: [nodeModules.replace('(?!(', `(?!(${esm.join('|')}|`), ...others],
  moduleNameMapper: {
    '^@/(.*)$': '<rootDir>/src/$1',
    // As on the phone. The animation kit refuses the functions of its built files.
    '^@gorhom/bottom-sheet$': '<rootDir>/node_modules/@gorhom/bottom-sheet/src/index.ts',
    '^@expo/ui(/.*)?$': '<rootDir>/test/expo-ui.js',
    '^lucide-react-native/icons/(.*)$': '<rootDir>/node_modules/lucide-react-native/dist/cjs/icons/$1.js',
  },
  modulePathIgnorePatterns: ['<rootDir>/.stage/', '<rootDir>/dist'],
};

module.exports = { projects: [pure, ui] };
