jest.setTimeout(60_000); // a small machine serves builds, browsers and tests at once
