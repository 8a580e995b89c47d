import { act, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { Text } from 'react-native';

import { store } from '@/core/store';
import { setNetworkStatus } from '@/core/store/network';

import { Picture } from './Picture';

const crest = (uri: string | null) => (
  <Picture uri={uri} fallback={(failed) => <Text>{failed ? 'broken' : 'GT'}</Text>} />
);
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

test('a picture that was lost with the line is fetched once that is back', () => {
  const setLine = (isUp: boolean) =>
    act(() => void store.dispatch(setNetworkStatus({ isConnected: true, isInternetReachable: isUp })));
  render(crest('https://a/3.png'));
  act(() => void image()?.onError());
  setLine(false);
  screen.getByText('broken');
  setLine(true);
  screen.getByText('GT');
  expect(image()?.source).toBe('https://a/3.png');
});
