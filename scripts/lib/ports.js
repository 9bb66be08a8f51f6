import { connect, createServer } from 'node:net';

/** Returns a free port of this computer. */
export const findFreePort = () =>
  new Promise((resolve, reject) => {
    const server = createServer().once('error', reject);
    server.listen(0, '127.0.0.1', () => {
      const { port } = server.address();
      server.close(() => resolve(port));
    });
  });

const answersAt = (port) => (host) =>
  new Promise((resolve) => {
    const connection = connect(port, host);
    connection.once('error', () => resolve(false));
    connection.once('connect', () => {
      connection.destroy();
      resolve(true);
    });
  });

/**
 * Throws when another program answers at a port. Tries both addresses of "localhost", since browsers
 * do so, too: a server could start at the first although the browser shows the program at the second.
 */
export async function checkPort(port) {
  const answers = await Promise.all(['127.0.0.1', '::1'].map(answersAt(port)));
  if (!answers.includes(true)) return;
  throw Object.assign(new Error(`Port ${port} is busy`), { code: 'EADDRINUSE' });
}
