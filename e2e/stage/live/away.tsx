import { Link } from 'expo-router';

import { useAppDispatch } from '@/core/store';
import { signOut } from '@/auth/sessionOperations';
import { Button } from '@/ui/buttons/Button';
import { Box, Text } from '@/ui/primitives';

/** A screen without anything live: only the account's own channel may still be open here. */
export default function AwayPage() {
  const dispatch = useAppDispatch();
  return (
    <Box padding="pageGutter" gap="space3">
      <Text variant="bodyStrong">Away</Text>
      <Link replace href="/">
        Back to the market
      </Link>
      <Button title="Sign out" onPress={() => void dispatch(signOut())} />
    </Box>
  );
}
