// The router's Android toolbar kit, which no screen uses: loading it takes each router test three seconds.
module.exports = new Proxy({ __esModule: true }, { get: (own, key) => own[key] ?? (() => null) });
