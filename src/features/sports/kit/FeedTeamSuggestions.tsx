/*
 * Lists the given teams as rows to press, and hands the whole team of a pressed row to onPick. The
 * list fades and slides in when it is mounted; new teams in a list that is already there change
 * the rows without another entrance.
 */
import { memo, useEffect } from 'react';
import { Pressable } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import type { FeedTeam } from '@/api/sports';
import { motionTiming, useMotionDuration } from '@/theme/motion';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { FootballCrest } from './FootballCrest';

interface Props {
  /**
   * Should hold at least one team: an empty list would still draw the bordered box and its margin.
   * FeedTeamSearchBar mounts this component only when there are suggestions.
   */
  teams: readonly FeedTeam[];
  onPick: (team: FeedTeam) => void;
}

/** The teams that the user may mean, below the search field. */
export const FeedTeamSuggestions = memo(function FeedTeamSuggestions({ teams, onPick }: Props) {
  const enterMs = useMotionDuration(160);
  // Not by the animation kit's own entrance: in a browser that takes the list out of the page's flow.
  const shown = useSharedValue(0);
  // The value is at 0 only on mounting. If enterMs changes later, the run goes on from where it
  // stands to 1.
  useEffect(() => shown.set(withTiming(1, motionTiming(enterMs))), [shown, enterMs]);
  // Starts 8 points above its place and transparent: at 0.25 the shift is (0.25 - 1) * 8 = -6, at
  // 1 it is 0.
  const entrance = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{ translateY: (shown.get() - 1) * 8 }],
  }));
  return (
    <Animated.View testID="feed-team-suggestions" style={entrance}>
      <Box
        marginHorizontal="pageGutter"
        marginBottom="space3"
        borderWidth={1}
        borderColor="borderDefault"
        borderRadius="lg"
        backgroundColor="surfaceCard"
        overflow="hidden"
      >
        {teams.map((team, at) => (
          <Pressable key={team.teamId} role="button" aria-label={team.name} onPress={() => onPick(team)}>
            <Box
              flexDirection="row"
              alignItems="center"
              gap="space3"
              paddingHorizontal="space3"
              minHeight={44}
              borderTopWidth={at > 0 ? 1 : 0}
              borderColor="surfaceDivider"
            >
              <FootballCrest
                uri={team.imageUrl}
                name={team.name}
                size={24}
                testID="feed-team-suggestion-crest"
              />
              <Text variant="labelStrong" flex={1} {...LETTER_ROOM} numberOfLines={1}>
                {team.name}
              </Text>
              {team.shortName && (
                <Text variant="caption" color="textSecondary" numberOfLines={1}>
                  {team.shortName}
                </Text>
              )}
            </Box>
          </Pressable>
        ))}
      </Box>
    </Animated.View>
  );
});
