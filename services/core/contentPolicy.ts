/** The settings of `/host-config.js`. The policy needs the addresses among them. */
interface GivenHosts {
  /** JSON text: the addresses of each service by locale. */
  readonly hostConfig: string;
  /** Other settings: those that aren't addresses are ignored. */
  readonly [name: string]: string;
}

const ADDRESS = /^(https?|wss?):\/\//;

function originsOf({ hostConfig, ...others }: GivenHosts): string[] {
  const table: Record<string, unknown> = JSON.parse(hostConfig);
  const values = [others, ...Object.values(table)].flatMap((entry) => Object.values(Object(entry)));
  const addresses = values.filter((value) => typeof value === 'string' && ADDRESS.test(value));
  return [...new Set(addresses.map((address) => new URL(String(address)).origin))].sort();
}

/**
 * The content policy of the app's page, which may connect only to the given services.
 *
 * The hash is that of the empty text: the UI libraries make empty style elements and fill them by
 * script. Frames show web pages in the app, and the phone-sized view on a wide window. Other sites
 * must not frame the app, so that no user taps it under a foreign button.
 */
export function contentPolicy(given: GivenHosts): string {
  const services = originsOf(given);
  const pictures = services.filter((origin) => origin.startsWith('http'));
  return [
    "default-src 'self'",
    `connect-src ${["'self'", ...services].join(' ')}`,
    "style-src 'self' 'sha256-47DEQpj8HBSa+/TImW+5JCeuQeRkm5NMpJWZG3hSuFU='",
    `img-src ${["'self'", 'data:', 'blob:', ...pictures].join(' ')}`,
    "media-src 'self' https:",
    "frame-src 'self' https:",
    "frame-ancestors 'self'",
    "object-src 'none'",
    "base-uri 'none'",
    "form-action 'none'",
  ].join('; ');
}
