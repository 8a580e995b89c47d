/** The explore tab shows its pages by itself; this only gives the address. */
export default function ExploreAllRoute() {
  return null;
}
