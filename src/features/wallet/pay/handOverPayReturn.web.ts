function findApp(): Window | null {
  try {
    const opener = window.opener as Window | null;
    return opener?.location.origin === window.location.origin ? opener : null;
  } catch {
    return null; // somebody else's page
  }
}

/** For the page to which payments return: tells the app that has opened its window, if one has, and closes it. */
export function handOverPayReturn(): boolean {
  const app = findApp();
  app?.postMessage(window.location.href, window.location.origin);
  if (app) window.close();
  return app !== null;
}
