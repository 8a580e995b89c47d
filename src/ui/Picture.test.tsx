/*
 * Checks what stands in for a picture while it loads or fails, and that a lost one is asked for
 * again when the network returns. Nothing is really fetched: the tests call `onLoad` and `onError`
 * of the drawn `Image` themselves, and tell the app's shared store whether the internet can be
 * reached.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import type { ReactElement } from 'react';
import { Text } from 'react-native';

import { store } from '@/core/store';
import { setNetworkStatus } from '@/core/store/network';
import { StoreProviders } from '@/core/store/StoreProviders';
import { CoinFace } from '@/features/casino/coinToss/CoinFace';
import { FlipCard } from '@/features/casino/flush/FlipCard';
import { AvatarPremadeChip } from '@/features/social/edit/AvatarChips';
import { lightTheme } from '@/theme/theme';

import { DEFAULT_PREMADE_AVATAR_BACKGROUND } from './badges/avatars';
import { PositionBadge } from './badges/PositionBadge';
import { PREMADE_AVATAR_LIST } from './badges/premadeAvatars';
import { Picture } from './Picture';

const crest = (uri: string | null) => (
  <Picture uri={uri} fallback={(failed) => <Text>{failed ? 'broken' : 'GT'}</Text>} />
);
/**
 * Gives undefined when no image is drawn and throws when there are several, so it suits only a
 * screen with a single one.
 */
const image = () => screen.UNSAFE_queryByType(Image)?.props;

test('something stands in for a picture until it is there, and when it never comes', () => {
  const { rerender, unmount } = render(crest(null));
  screen.getByText('GT');
  expect(image()).toBeUndefined();

  rerender(crest('https://a/1.png'));
  screen.getByText('GT');
  act(() => void image()?.onLoad());
  expect(screen.queryByText('GT')).toBeNull();

  rerender(crest('https://a/2.png'));
  screen.getByText('GT');
  act(() => void image()?.onError());
  screen.getByText('broken');
  expect(image()).toBeUndefined();
  unmount();

  render(crest('https://a/1.png')); // shown before, so that a list doesn't flicker when its rows come back
  expect(screen.queryByText('GT')).toBeNull();
  expect(image()?.source).toBe('https://a/1.png');
});

const chip = {
  preset: PREMADE_AVATAR_LIST[0]!,
  selected: false,
  backgroundColor: DEFAULT_PREMADE_AVATAR_BACKGROUND,
  onPress: () => {},
};

// Components that draw their images in different places must all recover in the same way.
test.each<[string, ReactElement]>([
  ['a picture', <Picture key="" uri="https://a/3.png" />],
  ["a game's picture beside a position", <PositionBadge key="" thumbnail={1} />],
  ['a coin', <CoinFace key="" value="idle" size={10} />],
  ['the back of a card', <FlipCard key="" c={null} size={10} delayMs={0} />],
  ['a face to choose', <AvatarPremadeChip key="" {...chip} />],
])('%s that was lost with the line is fetched once that is back', (_what, picture) => {
  // `isConnected` stays true throughout, so reachability alone has to bring the change about. As
  // each case ends with the line up, the shared store is left ready for the next.
  const setLine = (isUp: boolean) =>
    act(() => void store.dispatch(setNetworkStatus({ isConnected: true, isInternetReachable: isUp })));
  render(
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>{picture}</ThemeProvider>
    </StoreProviders>,
  );
  // Kept from before the failure, to show that the very same source comes back.
  const { source } = image()!;
  act(() => void image()?.onError());
  setLine(false);
  expect(image()).toBeUndefined();
  setLine(true);
  expect(image()?.source).toBe(source);
});

test('a coin in the air is there before its face is', () => {
  render(<CoinFace value="heads" size={10} />);
  // Taken before the second render, because `screen` then turns to the idle coin. The first image
  // of the tossed coin must have the source that the idle one shows.
  const [plain] = screen.UNSAFE_getAllByType(Image);
  render(<CoinFace value="idle" size={10} />);
  expect(plain!.props.source).toBe(image()?.source);
});
