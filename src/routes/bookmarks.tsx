/*
 * Gives the bookmarks screen its address and passes it nothing.
 */
import { BookmarksScreen } from '@/features/social/bookmarks/BookmarksScreen';

export default function BookmarksRoute() {
  return <BookmarksScreen />;
}
