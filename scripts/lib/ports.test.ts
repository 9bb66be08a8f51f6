/*
 * Checks that `checkPort` accepts a free port and rejects the same port once a program listens
 * there, for each "localhost" address of this computer.
 */
import { once } from 'node:events';
import { createServer } from 'node:net';
import { networkInterfaces } from 'node:os';
import { expect, test } from 'vitest';
import { checkPort, findFreePort } from './ports.js';

/** The addresses of "localhost" on this computer: some have no "::1". */
const hosts = Object.values(networkInterfaces())
  .flatMap((addresses = []) => addresses.map(({ address }) => address))
  .filter((address) => ['127.0.0.1', '::1'].includes(address));

test.each(hosts)('a port is busy when a program listens at %s', async (host) => {
  const port = await findFreePort();
  // Must pass first, so that the later rejection can only come from the program.
  await checkPort(port);

  const program = createServer().listen(port, host);
  await once(program, 'listening');
  await expect(checkPort(port)).rejects.toThrow(`Port ${port} is busy`);
  program.close();
});
