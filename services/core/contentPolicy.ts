/** As much of what `/host-config.js` tells a page as the policy needs. */
interface GivenHosts {
  /** JSON text: the addresses of each service by locale. */
  readonly hostConfig: string;
  /** Whatever else is given; of it only the addresses count. */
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
 * What the app's page may do: it talks to the services that it is given, and to nobody else.
 *
 * The hash is that of the empty text: the UI libraries make empty style elements and fill them by
 * script. Frames serve the in-app web page and the phone-sized view on a wide window; a foreign page
 * must not lay the app under its own buttons.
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
