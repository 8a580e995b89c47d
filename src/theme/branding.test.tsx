/*
 * Feeds good and bad configurations to the branding reader and compares the whole result, so a bad
 * piece must leave the other defaults untouched.
 */
import { brandingFromEmbeddedConfig, coerceAppBranding, DEFAULT_BRANDING } from './branding';

/**
 * Pads a valid address to an exact length, to test both sides of the limit of 500.
 */
const url = (length: number) => 'https://velun.test/'.padEnd(length, 'x');

// In the colours row "#f0a" falls out for its three digits, and textLink because builds may not
// replace it.
test.each([
  ['blanks only', { appName: '   ' }, { appName: null }],
  ['a name with blanks around it', { appName: ' Asha Trades ' }, { appName: 'Asha Trades' }],
  ['a name too long', { appName: 'x'.repeat(25) }, { appName: null }],
  ['the longest address', { logo: { lightUrl: url(500) } }, { logoLightUrl: url(500) }],
  ['an address too long', { logo: { lightUrl: url(501) } }, { logoLightUrl: null }],
  ['a script for a logo', { logo: { darkUrl: 'javascript:alert(1)' } }, { logoDarkUrl: null }],
  ['a list in place of a logo', { logo: [url(40)] }, { logoLightUrl: null }],
  [
    'colours of every kind',
    { colors: { light: ['#ffffff'], dark: { brand500: '#ff00aa', brand600: '#f0a', textLink: '#FFFFFF' } } },
    { colors: { light: {}, dark: { brand500: '#FF00AA' } } },
  ],
])('%s', (_case, given, expected) => {
  expect(coerceAppBranding(given)).toEqual({ ...DEFAULT_BRANDING, ...expected });
});

test('the configuration may come as text, also as broken text', () => {
  const config = JSON.stringify({ extra: { branding: { appName: 'Asha' } } });
  expect(brandingFromEmbeddedConfig(config).appName).toBe('Asha');
  // Without its opening brace the text no longer parses.
  expect(brandingFromEmbeddedConfig(config.slice(1))).toEqual(DEFAULT_BRANDING);
});
