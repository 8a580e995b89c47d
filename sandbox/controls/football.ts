import type { Controls } from '../control';

export const controls: Controls = {
  flags: { footballStream: 'false: the live channel refuses' },
};
