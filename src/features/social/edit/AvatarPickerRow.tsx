/*
 * Shows a preview of the user's avatar above rows of chips for icons, characters and, once a
 * character is chosen, its background. The choice belongs to the parent: it comes in as props, and
 * a tap only calls back with an id. From those props and the stored profile the component derives
 * one profile to show, which feeds the preview, the label and the initials alike. Icons and
 * backgrounds sit in plain scrolling rows, while the characters use a virtualized list.
 */
import { FlashList } from '@shopify/flash-list';
import { memo, type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';

import type { MeProfile } from '@/api/me';
import { useRs, useTheme } from '@/theme/theme';
import {
  AVATAR_ICON_PRESETS,
  isPremadePresetId,
  isPresetAvatarUrl,
  PREMADE_AVATAR_BACKGROUNDS,
  type PremadeBackgroundId,
  presetLabelForId,
} from '@/ui/badges/avatars';
import { profileInitials } from '@/ui/badges/initials';
import { PREMADE_PICKER_AVATARS } from '@/ui/badges/premadeAvatars';
import { ProfileAvatar } from '@/ui/badges/ProfileAvatar';
import { SettingsCard } from '@/ui/cards/SettingsCard';
import { Box, Text } from '@/ui/primitives';

import { AVATAR_CHIP_SIZE, AvatarBackgroundChip, AvatarIconChip, AvatarPremadeChip } from './AvatarChips';
import { chosenAvatarUrl } from './profileDraft';

interface Props {
  profile: Pick<MeProfile, 'username' | 'phone' | 'avatarUrl'> | null;
  /** Null keeps the picture that is stored. */
  selectedPresetId: string | null;
  /**
   * Matters only while a character is selected, but is always given, so a background is ready when
   * one is picked.
   */
  selectedPremadeBackground: PremadeBackgroundId;
  /** The username as it is being typed. */
  usernamePreview?: string;
  /**
   * Serves icons and characters alike, since both kinds of id end up in selectedPresetId. Keep the
   * function stable between renders, or the memoized chips are all drawn again.
   */
  onSelect: (presetId: string) => void;
  onSelectPremadeBackground: (backgroundId: PremadeBackgroundId) => void;
}

/** How the user looks to others, and what else there is to choose. */
export const AvatarPickerRow = memo(function AvatarPickerRow({
  profile,
  selectedPresetId,
  selectedPremadeBackground,
  usernamePreview = '',
  onSelect,
  onSelectPremadeBackground,
}: Props) {
  const { t } = useTranslation();
  // An empty username preview falls back to the stored name, so the initials do not vanish while
  // the field is blank. Before the profile has loaded, phone and name are null.
  const shown = {
    phone: profile?.phone ?? null,
    username: usernamePreview || (profile?.username ?? null),
    avatarUrl: chosenAvatarUrl(profile, selectedPresetId, selectedPremadeBackground),
  };
  const initials = profileInitials(shown);
  // Icons bring their own background colour, so the background row and its part of the label
  // appear for characters alone.
  const hasBackground = selectedPresetId !== null && isPremadePresetId(selectedPresetId);
  const background = PREMADE_AVATAR_BACKGROUNDS.find(({ id }) => id === selectedPremadeBackground);

  // With a character the label names both parts, as in "name · background". It sits in a live
  // region, so screen readers hear it change after a tap.
  const choiceLabel = () => {
    // Nothing has been picked yet: an address that is not one of the presets must be a photo, and
    // without one the avatar shows initials. A stored preset is called "Initials" here as well.
    if (selectedPresetId === null)
      return shown.avatarUrl && !isPresetAvatarUrl(shown.avatarUrl) ? 'Photo' : 'Initials';
    const label = presetLabelForId(selectedPresetId);
    return hasBackground && background ? `${label} · ${background.label}` : label;
  };

  return (
    <SettingsCard>
      <Box
        alignItems="center"
        gap="space1"
        paddingBottom="space4"
        borderBottomWidth={1}
        borderColor="surfaceDivider"
      >
        <Box borderRadius="full" borderWidth={3} borderColor="secondary100">
          <ProfileAvatar profile={shown} size={88} />
        </Box>
        <Text variant="labelStrong" textAlign="center" marginTop="space1" accessibilityLiveRegion="polite">
          {choiceLabel()}
        </Text>
        <Text variant="caption" textAlign="center">
          {t('profile.avatarPreviewCaption')}
        </Text>
      </Box>
      <Section title={t('profile.avatarColorsInitials')}>
        <ChipRow>
          {AVATAR_ICON_PRESETS.map((preset) => (
            <AvatarIconChip
              key={preset.id}
              preset={preset}
              selected={preset.id === selectedPresetId}
              initials={preset.id === 'none' ? initials : ''}
              onPress={onSelect}
            />
          ))}
        </ChipRow>
      </Section>
      <Section title="Characters">
        <Characters
          selectedId={selectedPresetId}
          background={selectedPremadeBackground}
          onSelect={onSelect}
        />
      </Section>
      {hasBackground && (
        <Section title="Background">
          <ChipRow>
            {PREMADE_AVATAR_BACKGROUNDS.map((one) => (
              <AvatarBackgroundChip
                key={one.id}
                background={one}
                selected={one.id === selectedPremadeBackground}
                onPress={onSelectPremadeBackground}
              />
            ))}
          </ChipRow>
        </Section>
      )}
    </SettingsCard>
  );
});

/**
 * Groups the chips, which have the radio role, under the title so that a screen reader announces
 * them as one set of choices.
 */
const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <Box role="radiogroup" aria-label={title} gap="space2" paddingTop="space3">
    <Text variant="micro">{title}</Text>
    {children}
  </Box>
);

/** Rows scroll from edge to edge of the card. */
function useEdges() {
  // The negative margin pulls a row out by space4 on both sides, and the same padding inside puts
  // its first and last chip back in line. The two must stay equal.
  const { space3, space4 } = useTheme().spacing;
  return { row: { marginHorizontal: -space4 }, content: { paddingHorizontal: space4 }, gap: space3 };
}

/**
 * Draws all its children at once, which suits the short icon and background rows.
 */
function ChipRow({ children }: { children: ReactNode }) {
  const { row, content, gap } = useEdges();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={row}
      contentContainerStyle={{ ...content, gap }}
    >
      {children}
    </ScrollView>
  );
}

/**
 * Neither the selected id nor the background is part of the list's data, so both also go into its
 * extraData. Without that, a tap could leave rows drawn as they were.
 */
interface CharactersProps {
  selectedId: string | null;
  background: PremadeBackgroundId;
  onSelect: (presetId: string) => void;
}

/** Draws only the pictures in sight: cheap phones take a second for all of them. */
function Characters({ selectedId, background, onSelect }: CharactersProps) {
  const rs = useRs();
  const { row, content } = useEdges();
  // -1 when nothing or an icon is selected; then no row matches and no character is marked.
  const chosen = PREMADE_PICKER_AVATARS.findIndex(({ id }) => id === selectedId);
  // Keeps the index from the first render, so later taps do not alter where the list starts. With
  // 5 it starts at 4; with 0, 1 or -1 it starts at the beginning.
  const [atFirst] = useState(chosen);
  return (
    <Box style={[row, { height: rs(AVATAR_CHIP_SIZE) }]}>
      <FlashList
        horizontal
        data={PREMADE_PICKER_AVATARS}
        keyExtractor={({ id }) => id}
        extraData={`${selectedId}@${background}`}
        initialScrollIndex={atFirst > 1 ? atFirst - 1 : undefined} // with a neighbour on either side
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={content}
        ItemSeparatorComponent={Gap}
        renderItem={({ item, index }) => (
          <AvatarPremadeChip
            preset={item}
            selected={index === chosen}
            backgroundColor={background}
            onPress={onSelect}
          />
        )}
      />
    </Box>
  );
}

/**
 * The list puts this between its rows; it has the same width as the gap in ChipRow, so the rows
 * look evenly spaced.
 */
const Gap = () => <Box width={useTheme().spacing.space3} />;
