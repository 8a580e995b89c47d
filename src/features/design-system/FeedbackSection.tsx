/*
 * Draws sample alerts, toasts, skeleton loaders and sheet parts as one gallery section. Toasts
 * appear in two ways: the first two buttons send theirs through the toast hook, while the two
 * Toast elements below them are drawn in place and stay in the layout. The "Open sheet" button
 * hands control to the parent through onOpenSheet; SheetSample at the end keeps a sheet of its own
 * and needs nothing passed in.
 */
import { useToast } from '@/core/show';
import { Button } from '@/ui/buttons/Button';
import { AlertMessage } from '@/ui/feedback/AlertMessage';
import { SkeletonBlock, SkeletonListRow } from '@/ui/feedback/SkeletonBlock';
import { Toast } from '@/ui/feedback/Toast';
import { Box } from '@/ui/primitives';
import { SheetHeader } from '@/ui/sheets/SheetHeader';

import { GalleryCard, GallerySection, Samples } from './GallerySection';
import { ALERT_KINDS } from './sampleData';
import { SheetSample } from './SheetSample';

/**
 * Stands in for the Undo links and the sheet header's close, so pressing them changes nothing on
 * the page.
 */
const noAction = () => {};
/**
 * Raises the first letter and leaves the rest, so 'warning' becomes 'Warning notice'.
 */
const noticeOf = (kind: string) => `${kind.charAt(0).toUpperCase()}${kind.slice(1)} notice`;

/**
 * The loading kind is split off inside the map because it has its own text and no action link. A
 * kind added to ALERT_KINDS falls into the other branch, and so gets an Undo link and a text from
 * noticeOf without an edit here.
 */
export function FeedbackSection({ onOpenSheet }: { onOpenSheet: () => void }) {
  const toast = useToast();
  return (
    <GallerySection title="Feedback">
      <GalleryCard title="AlertMessage" caption="Semantic inline notices, with optional action links.">
        {ALERT_KINDS.map((kind) =>
          kind === 'loading' ? (
            <AlertMessage key={kind} kind={kind}>
              Loading market updates…
            </AlertMessage>
          ) : (
            <AlertMessage key={kind} kind={kind} actionLabel="Undo" onAction={noAction}>
              {noticeOf(kind)}
            </AlertMessage>
          ),
        )}
        <Samples>
          <Button
            title="Show toast"
            variant="secondary"
            onPress={() => toast.show('Saved to watchlist', 'success')}
          />
          <Button
            title="Show fill toast"
            variant="secondary"
            onPress={() => toast.show('Filled 810 @ ₹2.50', 'success')}
          />
          <Button title="Open sheet" onPress={onOpenSheet} />
        </Samples>
        <Toast kind="success">Yes order placed.</Toast>
        <Toast kind="error">Order failed.</Toast>
      </GalleryCard>
      <GalleryCard title="Skeleton" caption="Block, card, and row loaders for list and detail surfaces.">
        <Box
          padding="space4"
          borderWidth={1}
          borderColor="borderDefault"
          borderRadius="lg"
          backgroundColor="surfaceCard"
        >
          <SkeletonListRow />
          <SkeletonListRow />
        </Box>
        <Samples>
          <SkeletonBlock width={84} height={16} />
          <SkeletonBlock width="42%" height={12} />
          <SkeletonBlock width={120} height={36} borderRadius="lg" />
        </Samples>
      </GalleryCard>
      <GalleryCard
        title="SheetHeader"
        caption="Compact sheet chrome with the scaled title and close affordance."
      >
        <SheetHeader title="Add money" onClose={noAction} />
      </GalleryCard>
      <SheetSample />
    </GallerySection>
  );
}
