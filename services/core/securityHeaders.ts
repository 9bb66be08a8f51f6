/** The settings of `/host-config.js`, from which the policy takes the addresses of the services. */
interface GivenHosts {
  /** The addresses of each service by locale, as JSON text. */
  readonly hostConfig: string;
  /** All other settings. The policy ignores those that aren't addresses. */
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
 * Returns the content security policy of the app's page, which may connect only to the given
 * services. Pictures and videos of promotions may come from any server. The hash allows empty style
 * elements: the UI libraries create them and fill them by script. Frames are allowed for web pages
 * in the app, and for the phone-sized view in a wide window. Other sites must not show the app in a
 * frame: they could place it under their own buttons, so that users tap it without knowing.
 */
function contentPolicy(given: GivenHosts): string {
  const services = originsOf(given);
  const localServices = services.filter((origin) => origin.startsWith('http:'));
  return [
    "default-src 'self'",
    `connect-src ${["'self'", ...services].join(' ')}`,
    "style-src 'self' 'sha256-47DEQpj8HBSa+/TImW+5JCeuQeRkm5NMpJWZG3hSuFU='",
    `img-src ${["'self'", 'data:', 'blob:', 'https:', ...localServices].join(' ')}`,
    "media-src 'self' https:",
    "frame-src 'self' https:",
    "frame-ancestors 'self'",
    "object-src 'none'",
    "base-uri 'none'",
    "form-action 'none'",
  ].join('; ');
}

/** Returns the headers that protect the app's page, which may connect only to the given services. */
export const securityHeaders = (given: GivenHosts) => ({
  'Content-Security-Policy': contentPolicy(given),
  // Keeps a site that has opened the app in a new window from showing another page in its place,
  // such as an imitation that asks for the password. The same holds for a popup of a web page in the
  // app.
  'Cross-Origin-Opener-Policy': 'same-origin',
});
