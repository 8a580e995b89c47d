/*
 * Draws a profile's face, bare or in a frame with a ring, a dot or both. AvatarFace gets the size
 * in design pixels and scales it itself; the frame scales the same size again to fit around it.
 */
import { useRs } from '@/theme/theme';

import { Box } from '../primitives';
import { AvatarFace } from './AvatarFace';
import { profileInitials } from './initials';

interface Props {
  profile: { avatarUrl?: string | null; username?: string | null; phone?: string | null } | null | undefined;
  /** In design pixels. */
  size?: number;
  ring?: boolean;
  /** Marks somebody who is there. */
  dot?: boolean;
}

/** The face of a profile. */
export function ProfileAvatar({ profile, size = 64, ring = false, dot = false }: Props) {
  const rs = useRs();
  const face = (
    <AvatarFace
      avatarUrl={profile?.avatarUrl}
      initials={profileInitials(profile)}
      size={size}
      photoLabel="Profile photo"
    />
  );
  // Without ring and dot the face takes up exactly its own size; with either, the frame is larger.
  if (!ring && !dot) return face;

  const side = rs(size);
  const gap = rs(2);
  // About a quarter of the face, but never under the scaled 10: a side of 64 gives 15.
  const dotSize = Math.max(rs(10), Math.round(side * 0.24));
  // Four gaps hold the padding and the ring on both sides. The room stays the same when only the
  // dot is shown.
  return (
    <Box
      width={side + 4 * gap}
      height={side + 4 * gap}
      flexShrink={0}
      alignItems="center"
      justifyContent="center"
    >
      <Box borderRadius="full" borderColor="brand600" style={{ padding: gap, borderWidth: ring ? gap : 0 }}>
        {face}
      </Box>
      {dot && (
        <Box
          testID="dot"
          position="absolute"
          right={0}
          bottom={0}
          width={dotSize}
          height={dotSize}
          borderRadius="full"
          borderColor="surfacePage"
          backgroundColor="yes500"
          style={{ borderWidth: rs(2) }}
        />
      )}
    </Box>
  );
}
