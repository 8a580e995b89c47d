/*
 * Shows a bookmark button to a user who is signed in, and nothing to others. The saved state comes
 * from the parent and picks the icon, the spoken label and the pressed state together; a press
 * passes that state on to the toggle.
 */
import { useTranslation } from 'react-i18next';

import { useAuthFetchEnabled } from '@/core/store/auth';
import { pressedState } from '@/ui/buttons/pressedState';
import { useToggleBookmark } from '@/ui/cards/useBookmarks';

import { BlurIconButton } from './BlurIconButton';

interface Props {
  marketNo: string;
  isBookmarked: boolean;
}

/** Saves the market, or takes it out of the saved ones. */
export function BookmarkButton({ marketNo, isBookmarked }: Props) {
  const { t } = useTranslation();
  const signedIn = useAuthFetchEnabled();
  const { toggle } = useToggleBookmark();
  // Stands after the hooks, which must run in the same order on each render, signed in or not.
  if (!signedIn) return null;
  return (
    <BlurIconButton
      icon={isBookmarked ? 'bookmarkOn' : 'bookmark'}
      accessibilityLabel={t(isBookmarked ? 'market.removeBookmark' : 'market.saveBookmark')}
      {...pressedState(isBookmarked)}
      onPress={() => toggle(marketNo, isBookmarked)}
    />
  );
}
