/*
 * Gives the categories screen its address and passes it nothing.
 */
import { CategoriesScreen } from '@/features/explore/CategoriesScreen';

export default function CategoriesRoute() {
  return <CategoriesScreen />;
}
