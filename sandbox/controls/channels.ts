/*
 * Describes a single flag and adds no address of its own.
 */
import type { Controls } from '../control';

export const controls: Controls = {
  flags: { botAnswers: 'false: the bot that links an account stays silent' },
};
