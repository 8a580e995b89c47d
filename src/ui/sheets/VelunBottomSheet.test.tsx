import { ThemeProvider } from '@shopify/restyle';
import { act, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Text } from 'react-native';

import { initI18n } from '@/i18n';
import { lightTheme } from '@/theme/theme';

import { VelunBottomSheet } from './VelunBottomSheet';

beforeAll(() => initI18n('en'));

test('a closed sheet is nowhere, also not below the edge of the screen', () => {
  const sheet = createRef<{ snapToIndex: (index: number) => void; close: () => void }>();
  render(
    <ThemeProvider theme={lightTheme}>
      <VelunBottomSheet ref={sheet}>
        <Text>Rules</Text>
      </VelunBottomSheet>
    </ThemeProvider>,
  );
  expect(screen.toJSON()).toBeNull();
  act(() => sheet.current?.snapToIndex(0));
  screen.getByText('Rules', { includeHiddenElements: true });
});
