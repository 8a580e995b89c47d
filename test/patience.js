jest.setTimeout(30_000); // eight cores serve builds, browsers and tests at once
