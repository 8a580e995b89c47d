/*
 * Checks the die's geometry through the path strings and numbers that it gives, from whole faces
 * down to single turns and a polygon with too few points.
 */
import { projectCube, projectCubeHull, restingPose, roundedPolygon, tumbleOrientation } from './cube';
import { quatFromTo, quatSlerp } from './rotation';

test('a die straight in front shows its one face, in perspective', () => {
  // With a size of 100 the front face lies at scale 50 around 71, so it runs from 21 to 121. The
  // hull starts its rounding 17 further in, at 38.
  const [face, ...others] = projectCube([0, 0, 0, 1], 100, 71);
  expect(face!.outline).toBe('M21.00,21.00L121.00,21.00L121.00,121.00L21.00,121.00Z');
  expect(face!.pips).toBe('M62.19,71.00a8.81,8.81 0 1,0 17.61,0a8.81,8.81 0 1,0 -17.61,0');
  expect(others.map(({ outline }) => outline)).toEqual(['', '']);
  expect(projectCubeHull([0, 0, 0, 1], 100, 71)).toBe(
    'M21.00,38.00Q21.00,21.00 38.00,21.00L104.00,21.00Q121.00,21.00 121.00,38.00L121.00,104.00Q121.00,121.00 104.00,121.00L38.00,121.00Q21.00,121.00 21.00,104.00Z',
  );
});

test.each([1, 2, 3, 4, 5, 6])('at rest a die shows a %i in front, and two more faces', (value) => {
  const faces = projectCube(restingPose(value), 100, 71);
  expect(faces.every(({ outline }) => outline !== '')).toBe(true);
  // Each pip is one move.
  expect(faces[2]!.pips.split('M')).toHaveLength(value + 1);
  // The light is the same for all six values, because each is turned to the front before the same
  // tilt.
  expect(faces[2]!.light).toBeCloseTo(0.804, 3);
});

test('turns take the short way', () => {
  const pose = tumbleOrientation(0.3, 0);
  const [x, y, z, w] = pose;
  // A quaternion and its negative are the same rotation, so halfway between them the pose must not
  // have moved.
  quatSlerp(pose, [-x, -y, -z, -w], 0.5).forEach((part, i) => expect(part).toBeCloseTo(pose[i]!));
  expect(quatFromTo([0, 0, 1], [0, 0, -1])).toEqual([0, 1, 0, 0]);
});

test('two points have no inside', () => {
  expect(
    roundedPolygon(
      [
        [0, 0],
        [1, 1],
      ],
      1,
    ),
  ).toBe('');
});
