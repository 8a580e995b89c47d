import { REGULAR_PHONE } from './regular';
import { TEST_CODE, TEST_PHONE } from './sessions';
import { startServers } from './servers';

const port = Number(process.env.SANDBOX_PORT ?? 8787);
const dist = process.argv[2];

try {
  const onCode = (destination: string, code: string) => console.log(`Code for ${destination}: ${code}`);
  // With a dist argument the links lead to the port of these servers; without one, to PORT, or
  // 8081 when it is unset.
  const page = `http://localhost:${dist ? port : (process.env.PORT ?? 8081)}`;
  const onLink = (destination: string, path: string) =>
    console.log(`Link mailed to ${destination}: ${page}${path}`);
  const servers = await startServers({ port, dist, onCode, onLink });
  console.log(`Stand-in servers: ${servers.url} (switches: ${servers.url}/_control)`);
  console.log('They begin anew each time: accounts, orders and money of the last run are gone.');
  console.log(
    `Sign in with ${TEST_PHONE.replace('+91', '')} and the code ${TEST_CODE}. Other numbers get a code here.`,
  );
  console.log(`${REGULAR_PHONE.replace('+91', '')} has traded for a while.`);
  for (const signal of ['SIGINT', 'SIGTERM'] as const)
    process.once(signal, () => void servers.stop().then(() => process.exit(0)));
} catch (error) {
  const { code, message } = error as NodeJS.ErrnoException;
  console.error(
    code === 'EADDRINUSE'
      ? `Port ${port} or ${port + 1} is taken: end the program that uses it, then try again.`
      : message,
  );
  process.exit(1); // the other port may be open already
}
