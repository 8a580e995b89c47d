/*
 * Stacks all sections of the design system in one scrolling page, with a live navigation bar and a
 * bottom sheet laid over it. The gallery holds the little state that the samples share: the chosen
 * tab, whether the page has scrolled, and a ref to the sheet. Scrolling the page drives the header
 * sample, and a button in the feedback section opens the sheet through the callback it is given.
 * The sheet stands outside the scroll view and after the bar, so it neither scrolls away nor lies
 * beneath the bar.
 */
import type BottomSheet from '@gorhom/bottom-sheet';
import { useRef, useState } from 'react';
import { ScrollView } from 'react-native';

import { VelunMark } from '@/ui/badges/VelunMark';
import { Button } from '@/ui/buttons/Button';
import { SectionHeader } from '@/ui/cards/SectionHeader';
import { BottomNav, type BottomNavTab } from '@/ui/controls/BottomNav';
import { QuickPickChip } from '@/ui/controls/QuickPickChip';
import { AppHeader } from '@/ui/frames/AppHeader';
import { ThemeToggle } from '@/ui/inputs/ThemeToggle';
import { Box, Card, Text } from '@/ui/primitives';
import { SheetFooter } from '@/ui/sheets/SheetFooter';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { DEFAULT_SNAP_POINTS } from '@/ui/sheets/sheetLook';
import { VelunBottomSheet } from '@/ui/sheets/VelunBottomSheet';

import { ButtonsSection } from './ButtonsSection';
import { CardsSection } from './CardsSection';
import { DataSection } from './DataSection';
import { DisplaySection } from './DisplaySection';
import { FeedbackSection } from './FeedbackSection';
import { FoundationsContent } from './FoundationsContent';
import { GallerySection, Samples } from './GallerySection';
import { InputsSection } from './InputsSection';
import { SettingsSection } from './SettingsSection';
import { VelunWordmark } from './VelunWordmark';

/**
 * The bar is positioned absolutely and takes no room in the layout, so the scroll content has to
 * leave this space itself.
 */
const UNDER_NAV = 120; // so that the last section clears the bar

/**
 * The wordmark appears twice, once in its default colour and once in a light one on a dark ground,
 * to show that it reads on both.
 */
const BrandingSection = () => (
  <GallerySection title="Branding">
    <Card gap="space4">
      <Samples>
        <VelunMark size={32} />
        <VelunWordmark />
      </Samples>
      <Box padding="space4" borderRadius="lg" backgroundColor="neutral900">
        <VelunWordmark color="neutral0" />
      </Box>
    </Card>
  </GallerySection>
);

/**
 * The header here does not scroll by itself; it gets the state of the whole page. The padding of
 * the card is set to 0 so that the header reaches its edges.
 */
const NavigationSection = ({ scrolled }: { scrolled: boolean }) => (
  <GallerySection title="Navigation">
    <Card overflow="hidden" style={{ padding: 0 }}>
      <AppHeader scrolled={scrolled} />
    </Card>
    <SectionHeader title="Trending now" onSeeAll={() => {}} />
  </GallerySection>
);

/** The shared components on sample data. Nothing here is stored but the choice of the theme. */
export function ComponentGallery() {
  // Only marks the active tab in the bar; no content changes with it.
  const [tab, setTab] = useState<BottomNavTab>('home');
  // Turns true once the page is more than 8 points down. The handler sets it on each scroll event,
  // but React skips the render while the value stays the same.
  const [scrolled, setScrolled] = useState(false);
  // The sheet is opened and closed by calls on this ref and not by state. Opening goes to the last
  // snap point, whose index is the length of the list less one.
  const sheet = useRef<BottomSheet>(null);
  // Shared by the header and the Continue button. The `?.` covers the time before the sheet has
  // mounted.
  const closeSheet = () => sheet.current?.close();
  return (
    <Box flex={1}>
      <ScrollView
        style={{ flex: 1 }}
        contentContainerStyle={{ paddingBottom: UNDER_NAV }}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => setScrolled(nativeEvent.contentOffset.y > 8)}
      >
        <Box
          gap="space8"
          paddingHorizontal="pageGutter"
          paddingBottom="pageGutter"
          paddingTop="space6"
          backgroundColor="surfacePage"
        >
          <Box gap="space3">
            <Text variant="display" role="heading">
              Design system
            </Text>
            <Text variant="caption">Component gallery — design-reference</Text>
            <ThemeToggle />
          </Box>
          <BrandingSection />
          <GallerySection title="Foundations" subtitle="Tokens from design-reference/tokens">
            <FoundationsContent />
          </GallerySection>
          <DisplaySection />
          <ButtonsSection />
          <InputsSection />
          <DataSection />
          <NavigationSection scrolled={scrolled} />
          <CardsSection />
          <FeedbackSection onOpenSheet={() => sheet.current?.snapToIndex(DEFAULT_SNAP_POINTS.length - 1)} />
          <SettingsSection />
        </Box>
      </ScrollView>
      <Box position="absolute" left={0} right={0} bottom={0}>
        <BottomNav active={tab} onChange={setTab} />
      </Box>
      <VelunBottomSheet ref={sheet}>
        <SheetHeader title="Add money" onClose={closeSheet} />
        <Box flex={1} gap="space4" paddingTop="space4">
          <Text variant="body">Bottom sheet with grab handle and themed surface.</Text>
          <Samples>
            <QuickPickChip label="₹500" selected />
            <QuickPickChip label="₹1K" />
          </Samples>
          <SheetFooter>
            <Button title="Continue" onPress={closeSheet} />
          </SheetFooter>
        </Box>
      </VelunBottomSheet>
    </Box>
  );
}
