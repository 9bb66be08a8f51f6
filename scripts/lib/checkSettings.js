import { createPublicKey } from 'node:crypto';

const isRecord = (value) => typeof value === 'object' && value !== null && !Array.isArray(value);

const addressRule = (scheme) => ({
  expected: `an address that begins with "${scheme}s://" and doesn't end with "/"`,
  accepts(value) {
    const isComplete = new RegExp(`^${scheme}s?://[^/\\s]\\S*(?<!/)$`).test(value);
    if (!isComplete || !URL.canParse(value)) return false;
    const { protocol, hostname } = new URL(value);
    // Browsers let a page over https call nothing without encryption, except this computer.
    const isCallable = protocol === `${scheme}s:` || hostname === 'localhost';
    // The host gets into headers and settings of nginx, where other signs could end the value.
    return isCallable && /^[\w.-]+$/.test(hostname);
  },
});
const webAddress = addressRule('http');
const socketAddress = addressRule('ws');

const keyRule = (minBits) => ({
  expected: `an RSA public key of ${minBits} bits or more, with "\\n" for each line break: "-----BEGIN PUBLIC KEY-----\\n…"`,
  accepts(value) {
    // Node also accepts a private key here, which nobody may publish.
    if (typeof value !== 'string' || !value.startsWith('-----BEGIN PUBLIC KEY-----')) return false;
    try {
      return createPublicKey(value).asymmetricKeyDetails.modulusLength >= minBits;
    } catch {
      return false;
    }
  },
});

const settingRules = {
  tickerSocket: socketAddress,
  tradeOrders: socketAddress,
  legacyPush: webAddress,
  webDomain: {
    expected: 'a host such as "www.example.com"',
    accepts: (value) => /^[\w-]+(\.[\w-]+)*(:\d+)?$/.test(value),
  },
  marketList: {
    expected: `${webAddress.expected}, or a path on the same server such as "/markets.json"`,
    accepts: (value) => /^\/[^/]/.test(value) || webAddress.accepts(value),
  },
  uploadPublicKey: keyRule(2048),
  // The account client encrypts in pieces that only fit a key of this size.
  accountPublicKey: keyRule(4096),
};

/** The locales by which the app looks for addresses. */
const LOCALE = /^(zh-CN|zh-TW|(?!zh)[a-z]{2,3})$/;

function* findHostMistakes(hosts, { version: builtInVersion, ...builtInHosts }) {
  if (!isRecord(hosts)) return yield 'hostConfig: must be a record of services';
  const { version = builtInVersion, ...services } = hosts;
  if (!Number.isInteger(version) || version < builtInVersion) {
    yield `hostConfig.version: must be a number from ${builtInVersion} on, without quotes; leave it out if in doubt`;
  }
  for (const [name, addresses] of Object.entries(services)) {
    const path = `hostConfig.${name}`;
    const builtIn = Object.hasOwn(builtInHosts, name) && builtInHosts[name].en;
    if (!builtIn) {
      yield `${path}: there is no such service`;
    } else if (!isRecord(addresses) || !addresses.en) {
      yield `${path}: needs an address for "en", which serves all languages without their own`;
    } else {
      const rule = builtIn.startsWith('ws') ? socketAddress : webAddress;
      for (const [locale, address] of Object.entries(addresses)) {
        if (!LOCALE.test(locale)) yield `${path}.${locale}: there is no such language`;
        else if (!rule.accepts(address)) yield `${path}.${locale}: must be ${rule.expected}`;
      }
    }
  }
}

function* findMistakes(settings, builtInHosts) {
  if (!isRecord(settings)) return yield 'must be a record, in "{" and "}"';
  const { hostConfig = {}, ...others } = settings;
  yield* findHostMistakes(hostConfig, builtInHosts);
  for (const [name, value] of Object.entries(others)) {
    const rule = Object.hasOwn(settingRules, name) && settingRules[name];
    if (!rule) yield `${name}: there is no such setting`;
    else if (!rule.accepts(value)) yield `${name}: must be ${rule.expected}`;
  }
}

/**
 * Throws an error that lists all misspelt names and wrong values in the operator's settings. The
 * app would use its built-in values instead, without a word.
 */
export function checkSettings(settings, builtInHosts) {
  const mistakes = [...findMistakes(settings, builtInHosts)];
  if (mistakes.length > 0) throw new Error(['Wrong settings:', ...mistakes].join('\n  '));
}
