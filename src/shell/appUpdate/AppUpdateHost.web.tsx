/** A page is always as new as its server, and has no use for a package. */
export const AppUpdateHost = () => null;
