import { Link } from 'expo-router';

import { Box, Text } from '@/ui/primitives';

/** For an address that leads nowhere. */
export const NotFoundScreen = () => (
  <Box
    flex={1}
    alignItems="center"
    justifyContent="center"
    gap="space4"
    padding="pageGutter"
    backgroundColor="surfacePage"
  >
    <Text variant="h3" role="heading" textAlign="center">
      {"This screen doesn't exist."}
    </Text>
    <Link href="/" replace>
      <Text variant="bodyStrong" color="textLink">
        Go to home screen
      </Text>
    </Link>
  </Box>
);
