import { useRs } from '@/theme/theme';
import { useCountdown } from '@/ui/badges/useCountdown';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

/** How long teams can still be changed; gone the second that they can't. */
export function FantasyLockPill({ lockAt }: { lockAt: string }) {
  const rs = useRs();
  const { expired, label } = useCountdown(lockAt);
  if (expired) return null;
  return (
    <Box
      role="timer"
      flexDirection="row"
      alignItems="center"
      paddingVertical="space1"
      borderRadius="full"
      backgroundColor="warning50"
      style={{ gap: rs(2), paddingHorizontal: rs(6) }} // the longest title stands beside it on the narrowest phone
    >
      <Icon name="clock" size={rs(13)} stroke={2} color="warning700" />
      <Text
        variant="captionStrong"
        color="warning700"
        {...LETTER_ROOM}
        numberOfLines={1}
        fontVariant={['tabular-nums']}
      >
        {label}
      </Text>
    </Box>
  );
}
