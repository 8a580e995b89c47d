const LOCAL_HOSTS = ['localhost', '127.0.0.1', '[::1]'];

/**
 * For every address that the app opens, downloads from or hands on, and that a setting or a server's answer has brought:
 * only what travels sealed is what its owner sent. This machine's own servers need no seal.
 */
export function isSafeAddress(address: string, kind: 'http' | 'ws' = 'http'): boolean {
  try {
    const { protocol, hostname } = new URL(address);
    return protocol === `${kind}s:` || (protocol === `${kind}:` && LOCAL_HOSTS.includes(hostname));
  } catch {
    return false;
  }
}
