// npm start: installs what is missing, builds the app, and serves it with the local services
// from one process. npm run dev (--dev) serves the sources instead and reloads on change.
import { installPackages } from './lib/install.js';

const port = Number(process.env.PORT || 8080);
const isDev = process.argv.includes('--dev');

try {
  if (!Number.isInteger(port) || port < 1 || port > 65535) {
    throw new Error(`PORT must be a number from 1 to 65535, not "${process.env.PORT}".`);
  }
  await installPackages();
  const { serve } = await import('./lib/serve.js');
  const { address } = await serve({ port, dev: isDev });
  console.log(`
Kestrelvane is at  ${address}
Demo account       demo@kestrelvane.example, password kestrel-demo
Another            more@kestrelvane.example, same password
Codes that the services "send" appear here. Ctrl+C ends it.
`);
} catch (error) {
  console.error(
    error?.code === 'EADDRINUSE'
      ? `Port ${port} is busy: end what runs there, or set the variable PORT to another one`
      : (error?.message ?? error),
  );
  process.exit(1);
}
