/** The explore tab shows its pages by itself; this only gives each chip its address. */
export default function ExploreCategoryRoute() {
  return null;
}
