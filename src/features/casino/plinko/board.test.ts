/*
 * Checks that the ball's timing and place agree with its path: at each row's arrival time it is at
 * that row's peg, and when the drop ends it lies in its bucket.
 */
import { arrivalMs, ballAt, bucketColumn, layOutFall, plinkoDropDurationMs } from './board';
import { type Bounce, cupForPath } from './plinkoRound';

test.each([8, 16])('over %i rows a ball meets its pegs on time, and ends in its bucket', (rows) => {
  // These 256 draws cover each pattern of eight bounces; on sixteen rows the pattern repeats.
  for (let draw = 0; draw < 256; draw += 1) {
    const path = Array.from({ length: rows }, (_, row): Bounce =>
      (draw >> (row % 8)) % 2 === 1 ? 'R' : 'L',
    );
    const bucket = cupForPath(path, rows)!;
    const fall = layOutFall(path, bucket, { rows, chuteRow: -3 }, 220);
    let column = rows / 2;
    for (const [row, bounce] of path.entries()) {
      const ball = ballAt(fall, arrivalMs(row, 220));
      expect([ball.column, ball.row]).toEqual([column, row]);
      column += bounce === 'R' ? 0.5 : -0.5;
    }
    const end = ballAt(fall, plinkoDropDurationMs(220, rows));
    expect(end.column).toBeCloseTo(bucketColumn(bucket, rows));
    expect(end.row).toBeCloseTo(rows);
  }
});
