// In place of every screen of an area that a build leaves out: the router wants a component for each address.
const NoScreen = () => null;
module.exports = new Proxy({ __esModule: true }, { get: (own, name) => own[name] ?? NoScreen });
