import { Stack } from 'expo-router';
import { SafeAreaView } from 'react-native-safe-area-context';

import { Box } from '@/ui/primitives';

import { ComponentGallery } from './ComponentGallery';

/** For whoever draws and builds the app; nothing in it leads here. */
export const DesignSystemScreen = () => (
  <Box flex={1} backgroundColor="surfacePage">
    <Stack.Screen options={{ title: 'Design System' }} />
    <SafeAreaView edges={['top', 'left', 'right']} style={{ flex: 1 }}>
      <ComponentGallery />
    </SafeAreaView>
  </Box>
);
