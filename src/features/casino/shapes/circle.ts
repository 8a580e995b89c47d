/** Pieces of circles to draw. Angles are in degrees, clockwise from the right. */

const radians = (degrees: number) => (degrees * Math.PI) / 180;

export function pointAt(centre: number, radius: number, degrees: number): { x: number; y: number } {
  return {
    x: centre + radius * Math.cos(radians(degrees)),
    y: centre + radius * Math.sin(radians(degrees)),
  };
}

const written = ({ x, y }: { x: number; y: number }) => `${x.toFixed(2)} ${y.toFixed(2)}`;

/** A piece of the cake, from the middle to the edge. */
export function wedge(centre: number, radius: number, from: number, to: number): string {
  const [start, end] = [pointAt(centre, radius, from), pointAt(centre, radius, to)];
  const large = to - from > 180 ? 1 : 0;
  return `M${centre} ${centre}L${written(start)}A${radius} ${radius} 0 ${large} 1 ${written(end)}Z`;
}

/** A piece of a ring. */
export function ringSector(centre: number, inner: number, outer: number, from: number, to: number): string {
  const at = (radius: number, angle: number) => written(pointAt(centre, radius, angle));
  return [
    `M${at(inner, from)}L${at(outer, from)}A${outer} ${outer} 0 0 1 ${at(outer, to)}`,
    `L${at(inner, to)}A${inner} ${inner} 0 0 0 ${at(inner, from)}Z`,
  ].join('');
}
