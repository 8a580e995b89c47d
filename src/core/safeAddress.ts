const LOCAL_HOSTS = ['localhost', '127.0.0.1', '[::1]'];

/** Whether a web address leads to the machine that opens it. */
export const isLocalAddress = (address: string): boolean => LOCAL_HOSTS.includes(new URL(address).hostname);

/**
 * For every address that the app opens, downloads from or hands on, and that a setting or a server's answer has brought:
 * only what travels sealed is what its owner sent. This machine's own servers need no seal.
 */
export function isSafeAddress(address: string, kind: 'http' | 'ws' = 'http'): boolean {
  try {
    const { protocol } = new URL(address);
    return protocol === `${kind}s:` || (protocol === `${kind}:` && isLocalAddress(address));
  } catch {
    return false;
  }
}
