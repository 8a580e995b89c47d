/*
 * Lays out the button styles for comparison: a grid of the standard variants at each size, then
 * the raised ones at a single size. The lists of sizes and variants come from the sample data, so
 * a new entry there appears here by itself. The variant is also the React key, so a list must not
 * name one twice.
 */
import { Button } from '@/ui/buttons/Button';
import { RaisedButton } from '@/ui/buttons/RaisedButton';
import { Box, Text } from '@/ui/primitives';

import { GalleryCard, GallerySection, Samples } from './GallerySection';
import { BUTTON_SIZES, RAISED_BUTTON_VARIANTS, STANDARD_BUTTON_VARIANTS } from './sampleData';

/**
 * The raised buttons get this handler so that they can be pressed without any effect.
 */
const noAction = () => {};

/**
 * The `disabled` variant also sets the `disabled` prop, so the sample is disabled in behaviour as
 * well as in name. The last row leaves out variant and size on its first button, which shows the
 * defaults.
 */
export const ButtonsSection = () => (
  <GallerySection title="Buttons" subtitle="Variant matrices and raised surfaces">
    <GalleryCard
      title="Button variant matrix"
      caption="Standard button styles across the supported size scale."
    >
      {BUTTON_SIZES.map((size) => (
        <Box key={size} gap="space2">
          <Text variant="micro">{size.toUpperCase()}</Text>
          <Samples>
            {STANDARD_BUTTON_VARIANTS.map(({ variant, label }) => (
              <Button key={variant} title={label} variant={variant} size={size} style={{ minWidth: 92 }} />
            ))}
          </Samples>
        </Box>
      ))}
    </GalleryCard>
    <GalleryCard title="RaisedButton" caption="3D button family with fill, outline, and disabled states.">
      <Samples>
        {RAISED_BUTTON_VARIANTS.map(({ variant, label }) => (
          <RaisedButton
            key={variant}
            title={label}
            variant={variant}
            size="sm"
            stretch={false}
            disabled={variant === 'disabled'}
            onPress={noAction}
            style={{ minWidth: 102 }}
          />
        ))}
      </Samples>
      <Samples>
        <RaisedButton title="Primary" stretch={false} onPress={noAction} style={{ minWidth: 112 }} />
        <RaisedButton
          title="Yes"
          variant="yes"
          size="lg"
          stretch={false}
          onPress={noAction}
          style={{ minWidth: 112 }}
        />
      </Samples>
    </GalleryCard>
  </GallerySection>
);
