/*
 * Shows one side of the coin as a round picture.
 */
import { memo } from 'react';

import { Picture } from '@/ui/Picture';

export type Coin = 'heads' | 'tails' | 'idle';

const FACES: Record<Coin, number> = {
  heads: require('../../../../assets/games/coin-heads.webp') as number,
  tails: require('../../../../assets/games/coin-tails.webp') as number,
  idle: require('../../../../assets/games/coin-idle.webp') as number,
};

/**
 * Heads and tails carry the idle face as fallback, at the same size and shape, so the coin does
 * not jump when the real face takes its place. The idle face has none itself.
 */
export const CoinFace = memo(function CoinFace({ value, size }: { value: Coin; size: number }) {
  const style = { width: size, height: size, borderRadius: size / 2 };
  // The coin is in the air before a slow line has brought its faces.
  return (
    <Picture
      uri={FACES[value]}
      style={style}
      {...(value !== 'idle' && { fallback: <Picture uri={FACES.idle} style={style} /> })}
    />
  );
});
