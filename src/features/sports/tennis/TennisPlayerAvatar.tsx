/*
 * Draws a tennis player as a round face with a country flag, or a pair as two overlapping faces in
 * one row. TennisPlayerAvatar picks the form by whether the player has partners and hands each
 * face to FaceAvatar. tennisAvatarWidth gives the room for either form, so a caller can reserve it
 * without rendering. Sizes travel unscaled between these parts, and each part applies rs only when
 * it sets a style, so scaling first would count twice.
 */
import { memo } from 'react';

import { useRs, useTheme } from '@/theme/theme';
import { Picture } from '@/ui/Picture';
import { Box } from '@/ui/primitives';

import type { TennisPartner, TennisPlayer } from '../matches/tennisMatch';
import { PlayerAvatar } from '../kit/PlayerAvatar';
import { tennisFlagUrl } from './tennisFlagUrl';

type Faces = TennisPartner & Pick<TennisPlayer, 'partners'>;

interface Props {
  player: Faces;
  /** Scaled here, as all sizes of this file. */
  size: number;
  testID?: string;
}

/**
 * The width and the overlap belong together: two faces less one overlap make 2 - 0.3 = 1.7 faces.
 * At size 40 a face is 36, the overlap 11 and the row 61, which is 36 + 36 - 11. Change one and
 * the row no longer fits its faces.
 */
const PAIR = { face: 0.9, width: 1.7, overlap: 0.3, flagMin: 11 };

/** The room that the faces of a player or a pair take beside one another. */
export const tennisAvatarWidth = ({ partners }: Pick<TennisPlayer, 'partners'>, size: number) =>
  partners ? Math.round(size * PAIR.face * PAIR.width) : size;

export const TennisPlayerAvatar = memo(function TennisPlayerAvatar({
  player,
  size,
  testID = 'tennis-avatar',
}: Props) {
  const rs = useRs();
  const { partners } = player;
  if (!partners) return <FaceAvatar face={player} {...{ size, testID }} />;
  const face = Math.round(size * PAIR.face);
  const [first, second] = partners;
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      flexShrink={0}
      width={rs(tennisAvatarWidth(player, size))}
      height={rs(size)}
    >
      <FaceAvatar face={first} size={face} flagMin={PAIR.flagMin} flagSide="left" testID={testID} />
      <Box style={{ marginLeft: -rs(Math.round(face * PAIR.overlap)) }}>
        <FaceAvatar face={second} size={face} flagMin={PAIR.flagMin} testID={`${testID}-partner`} />
      </Box>
    </Box>
  );
});

interface FaceProps {
  face: TennisPartner;
  size: number;
  testID: string;
  /** The flag is never smaller. */
  flagMin?: number;
  /**
   * The first of a pair takes the left, because the second face is drawn later, over the right
   * edge of the first.
   */
  flagSide?: 'left' | 'right';
}

/** One face with the flag of its country. */
export function FaceAvatar({ face, size, testID, flagMin = 14, flagSide = 'right' }: FaceProps) {
  const rs = useRs();
  const { colors } = useTheme();
  // The extra 3 is for the border of 1.5 on both sides. At size 40 the flag is 17 and the badge
  // 20; at size 24 the minimum of 14 makes it 17.
  const badge = rs(Math.max(flagMin, Math.round(size * 0.42)) + 3);
  return (
    <Box width={rs(size)} height={rs(size)} flexShrink={0}>
      <PlayerAvatar uri={face.imageUrl} name={face.name} size={size} tone="neutral" testID={testID} />
      <Picture
        uri={tennisFlagUrl(face.countryCode, 40)}
        testID={`${testID}-flag`}
        style={{
          position: 'absolute',
          bottom: -2,
          [flagSide]: -2,
          width: badge,
          height: badge,
          borderRadius: badge / 2,
          borderWidth: 1.5,
          borderColor: colors.surfaceCard,
          backgroundColor: colors.surfaceCard,
        }}
      />
    </Box>
  );
}
