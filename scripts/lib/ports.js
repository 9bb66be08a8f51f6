import { connect, createServer } from 'node:net';

/** Returns the port if a server may use it, and any free port for port 0. */
const tryPort = (port) =>
  new Promise((resolve, reject) => {
    const server = createServer().once('error', reject);
    server.listen(port, '127.0.0.1', () => {
      const { port: free } = server.address();
      server.close(() => resolve(free));
    });
  });

/** Returns a free port of this computer. */
export const findFreePort = () => tryPort(0);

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
 * Throws when another program answers at a port, or when the system doesn't allow the port. Tries
 * both addresses of "localhost", since browsers do so, too: a server could start at the first
 * although the browser shows the program at the second.
 */
export async function checkPort(port) {
  const answers = await Promise.all(['127.0.0.1', '::1'].map(answersAt(port)));
  if (answers.includes(true)) {
    throw Object.assign(new Error(`Port ${port} is busy`), { code: 'EADDRINUSE' });
  }
  await tryPort(port);
}
