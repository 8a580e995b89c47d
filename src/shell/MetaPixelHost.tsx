/** The advertising network's page script, which only a build for its campaigns would load. */
export const MetaPixelHost = () => null;
