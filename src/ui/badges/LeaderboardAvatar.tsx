import { AvatarFace } from './AvatarFace';

interface Props {
  username?: string | null;
  avatarUrl?: string | null;
  initials: string;
  /** In design pixels. */
  size?: number;
}

/** The face of a ranked trader, who brings initials of their own. */
export function LeaderboardAvatar({ username, avatarUrl, initials, size = 36 }: Props) {
  return (
    <AvatarFace
      avatarUrl={avatarUrl}
      initials={initials}
      size={size}
      photoLabel={username || 'Trader'}
      premadeLabel={username || undefined}
    />
  );
}
