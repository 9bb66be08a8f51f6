import { runInNewContext } from 'node:vm';

interface HostSettings {
  readonly hostConfig: string;
  readonly uploadPublicKey: string;
  readonly accountPublicKey: string;
}

/** Runs `/host-config.js` as a page does, and returns the settings that it provides. For tests. */
export async function fetchHostSettings(address: string): Promise<HostSettings> {
  const script = await (await fetch(`${address}/host-config.js`)).text();
  return runInNewContext(`${script}\nkestrelvaneHost`);
}
