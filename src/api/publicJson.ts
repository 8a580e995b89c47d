import { requestJson } from './request';

/** What the user API answers to anyone at this path, parsed and still to be read. */
export const getPublicJson = (path: string): Promise<unknown> => requestJson('public', path);
