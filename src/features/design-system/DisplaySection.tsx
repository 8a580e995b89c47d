/*
 * Shows the small display elements, from status pills and tags to team and asset badges and
 * avatars. The avatars come in pairs for both components, one sample with a preset picture and one
 * that falls back to initials, so the two paths can be compared side by side.
 */
import type { ReactNode } from 'react';

import { AssetIcon } from '@/ui/badges/AssetIcon';
import { LeaderboardAvatar } from '@/ui/badges/LeaderboardAvatar';
import { ProfileAvatar } from '@/ui/badges/ProfileAvatar';
import { StatusPill } from '@/ui/badges/StatusPill';
import { Tag } from '@/ui/badges/Tag';
import { TeamBadge } from '@/ui/badges/TeamBadge';
import { Box, Card, Text } from '@/ui/primitives';

import { GallerySection, Samples } from './GallerySection';
import {
  SAMPLE_LEADERBOARD_AVATAR_FALLBACK_URL,
  SAMPLE_LEADERBOARD_AVATAR_PRESET_URL,
  SAMPLE_PROFILE_INITIALS,
  SAMPLE_PROFILE_PRESET,
} from './sampleData';

/**
 * Puts the caption below the sample and centres both, so the text stays under avatars of different
 * widths.
 */
const Captioned = ({ caption, children }: { caption: string; children: ReactNode }) => (
  <Box alignItems="center" gap="space1">
    {children}
    <Text variant="caption">{caption}</Text>
  </Box>
);

/**
 * The avatars measure 48 and 36, and `flex-end` aligns the blocks at the bottom, which keeps their
 * captions on one line. `LeaderboardAvatar` takes name, picture and initials as separate props,
 * while `ProfileAvatar` gets a whole profile; the initials are passed even where a preset picture
 * is given.
 */
export const DisplaySection = () => (
  <GallerySection title="Display" subtitle="Pills, tags, avatars">
    <Samples>
      <StatusPill kind="live">Live</StatusPill>
      <StatusPill kind="hot">Hot</StatusPill>
      <StatusPill kind="closing">Closing</StatusPill>
      <StatusPill kind="new">New</StatusPill>
      <StatusPill kind="settled">Settled</StatusPill>
    </Samples>
    <Samples>
      <Tag>IPL</Tag>
      <Tag variant="compact">Compact</Tag>
      <Tag variant="brand">Brand</Tag>
      <Tag variant="neutral">Neutral</Tag>
      <Tag>Crypto</Tag>
    </Samples>
    <Samples>
      <TeamBadge short="CSK" color="#FF6B47" size={32} />
      <AssetIcon ticker="BTC" color="#F7931A" size={32} />
    </Samples>
    <Card flexDirection="row" flexWrap="wrap" alignItems="flex-end" gap="space4">
      <Captioned caption="Preset avatar">
        <ProfileAvatar profile={SAMPLE_PROFILE_PRESET} size={48} />
      </Captioned>
      <Captioned caption="Initials fallback">
        <ProfileAvatar profile={SAMPLE_PROFILE_INITIALS} size={48} />
      </Captioned>
      <Captioned caption="Leaderboard icon">
        <LeaderboardAvatar
          username={SAMPLE_PROFILE_PRESET.username}
          avatarUrl={SAMPLE_LEADERBOARD_AVATAR_PRESET_URL}
          initials="AS"
          size={36}
        />
      </Captioned>
      <Captioned caption="Leaderboard initials">
        <LeaderboardAvatar
          username={SAMPLE_PROFILE_INITIALS.username}
          avatarUrl={SAMPLE_LEADERBOARD_AVATAR_FALLBACK_URL}
          initials="RO"
          size={36}
        />
      </Captioned>
    </Card>
  </GallerySection>
);
