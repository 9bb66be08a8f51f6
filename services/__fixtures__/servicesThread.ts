import { once } from 'node:events';
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { describeRequests } from '../../web/describeRequests';
import { fetchHostSettings } from './fetchHostSettings';

const source = `
const { parentPort, workerData } = require('node:worker_threads');
const { pathToFileURL } = require('node:url');
const { root, options } = workerData;
// On Windows, import() accepts a file only as a URL.
import(pathToFileURL(root + '/scripts/lib/serve.js').href)
  .then(({ loadServices }) => loadServices())
  .then(({ startServices }) => startServices({ port: 0, quiet: true, ...options }))
  .then(({ address }) => parentPort.postMessage(address));
`;

/**
 * Runs the services for a test in their own thread: there, fake timers of the test don't change
 * their clock.
 */
export async function startServicesThread(options: { appFolder?: string } = {}) {
  // Don't use `new URL(…, import.meta.url)`: Vite would turn it into a URL of the page.
  const root = join(import.meta.dirname, '../..');
  const thread = new Worker(source, { eval: true, workerData: { root, options } });
  const [localAddress = '']: string[] = await once(thread, 'message');
  // Avoids "localhost": Node looks up every name in the same few threads for all tests. When no name
  // server answers, the lookup of another host blocks them for ten seconds.
  const address = localAddress.replace('localhost', '127.0.0.1');
  const settings = await fetchHostSettings(address);
  describeRequests();

  return {
    address,
    /** The settings that the phone's native part passes to the app. */
    settings,
    /**
     * Calls the services' test interface. `local('expire', { use: 'trading' })`, for example,
     * expires all trading tokens.
     */
    async local(name: string, body: object = {}) {
      const answer = await fetch(`${address}/local/${name}`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify(body),
      });
      return answer.json();
    },
    stop: () => thread.terminate(),
  };
}
