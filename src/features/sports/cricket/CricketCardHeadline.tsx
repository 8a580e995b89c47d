/*
 * Shows the competition in a pill and the title beside it, both as running text. The state names
 * the line whose turn it is, and each line's onCycleComplete passes the turn to the other. While
 * isActive is false neither is told to run, and the turn stays where it was.
 */
import { memo, useState } from 'react';

import { useRs } from '@/theme/theme';
import { Picture } from '@/ui/Picture';
import { Box, Icon } from '@/ui/primitives';

import { MarqueeText } from '../kit/MarqueeText';

interface Props {
  competition: string;
  competitionImageUrl: string | null;
  title: string;
  /** Nothing runs on a card that nobody sees. */
  isActive: boolean;
}

/** What is played, and who plays. Of the two lines only one runs at a time. */
export const CricketCardHeadline = memo(function CricketCardHeadline({
  competition,
  competitionImageUrl,
  title,
  isActive,
}: Props) {
  const rs = useRs();
  // The competition goes first. The change rests on MarqueeText calling onCycleComplete: a line
  // that doesn't call it keeps the turn, and the other stands still.
  const [turn, setTurn] = useState<'prefix' | 'title'>('prefix');
  const size = rs(11);
  // Shared by both lines, so that pill and title are set in the same size.
  const look = { fontSize: size, lineHeight: rs(16) };
  return (
    <Box flexDirection="row" alignItems="center" gap="space2">
      <Box
        flexDirection="row"
        alignItems="center"
        flexShrink={0}
        gap="space1"
        maxWidth={rs(120)}
        paddingLeft="space1"
        paddingRight="space2"
        borderRadius="full"
        backgroundColor="surfaceInput"
        style={{ paddingVertical: 2 }}
      >
        <TournamentPicture uri={competitionImageUrl} />
        <MarqueeText
          variant="microStrong"
          color="textSecondary"
          {...look}
          isActive={isActive && turn === 'prefix'}
          onCycleComplete={() => setTurn('title')}
        >
          {competition}
        </MarqueeText>
      </Box>
      <MarqueeText
        variant="microStrong"
        color="textPrimary"
        {...look}
        isActive={isActive && turn === 'title'}
        onCycleComplete={() => setTurn('prefix')}
      >
        {title}
      </MarqueeText>
    </Box>
  );
});

function TournamentPicture({ uri }: { uri: string | null }) {
  const rs = useRs();
  const size = rs(14);
  // The trophy sits in a box of the picture's full size, so the text beside it starts at the same
  // place with or without a picture.
  const trophy = (
    <Box width={size} height={size} alignItems="center" justifyContent="center">
      <Icon name="trophy" size={rs(12)} stroke={2} color="textSecondary" />
    </Box>
  );
  return (
    <Picture uri={uri} fallback={trophy} style={{ width: size, height: size, borderRadius: size / 2 }} />
  );
}
