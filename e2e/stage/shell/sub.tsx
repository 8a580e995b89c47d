/*
 * Draws a `StackSubScreen` with a long title, a long Hindi subtitle and a button competing for the
 * width of its header, above an empty-state card. It holds no state, and the button has no
 * handler.
 */
import { Button } from '@/ui/buttons/Button';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';

/** A pushed screen with more title than room. */
export default function SubScreenPage() {
  return (
    <StackSubScreen
      title="Notifications about everything that ever happened to you"
      subtitle="सूचनाएँ और बहुत लंबा उपशीर्षक जो एक पंक्ति में नहीं आता है"
      rightAction={<Button title="Read all" size="sm" variant="ghost" />}
    >
      <EmptyStateCard
        title="No notifications yet"
        description="When something happens, you will see it here."
        icon="bell"
      />
    </StackSubScreen>
  );
}
