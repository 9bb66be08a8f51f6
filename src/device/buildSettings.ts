import { nativeConstants } from './nativeConstants';

/**
 * Values that belong to a build, not to the host table. The native part hands over those of its
 * deployment. Nobody holds the private halves of the built-in keys: without a deployment's own
 * key an uploaded secret can be read by no one.
 */

const UPLOAD_PUBLIC_KEY = `-----BEGIN PUBLIC KEY-----
MIIBIjANBgkqhkiG9w0BAQEFAAOCAQ8AMIIBCgKCAQEAm3S3WJzFgwkY5/XS3Ssn
54kUCEqRzbaXZSLrSvWtsvLbjt+cCvaa36T/wh0smGSGHmQ0elLn01c8PCUXjWjY
P6mVSiLq4ZP9ht2LlTliLE/+uEN8xmlbEi0XYK3rRSA+BwJV8bu20tpYqV4b2B5c
J9icklIMY2QYpyrDx1wmiDQkLxCYfoNiITm/hJfz0axr91SaAoAPg6LnXDfTi1D6
x/QnsbCuOTxt5OiZTQ6ItWf7NhMsLY0nwF+Joun52Jb7Nhx8ZJ92OdBhrIn3sHx4
QDvnkEH3s38mVKaklkCCdduycSoXmmYDTpivCiMEhwQym+pW1uv3+q8p4txSMyam
NQIDAQAB
-----END PUBLIC KEY-----`;

const UPLOAD_PUBLIC_KEY_BETA = `-----BEGIN PUBLIC KEY-----
MIIBIjANBgkqhkiG9w0BAQEFAAOCAQ8AMIIBCgKCAQEAmnnLfUnCO+TzG1plSHvP
x6viqH/KPUjqAhQvz/kBB37Nrv2a9M2GeHWReB92iMb57Bjfjv6aAqxE30+KcLHb
kPFUeKCfqXiX1r5CpRzVxS9xVrZAH7JhRvrj9ipXZAiHWhURhsKlNnbU/MT9dLHT
9yg8g/QheSPkEVhOXOz9fE7dV4UYzftShWnqB//YV72muxSoC2aBGsZol4d17C/Z
JSgh93qhP8YMcHOWYRzcAGMRT4tzelPB6ATHk8+q05mcKE34dB8tzZNtwqbkE4ia
M+eNmydIkQHjIWoUTEOAPIxuOrUkCokNJNWZ0uLY6bT50WP3YgsrMBMvT2+koX/d
gwIDAQAB
-----END PUBLIC KEY-----`;

export const buildSettings = {
  /** Websocket of the ticker stream service. */
  tickerSocket: nativeConstants.tickerSocket ?? 'wss://ticker-stream.kestrelvane.example',
  /** Websocket of the order-state service. */
  tradeOrders: nativeConstants.tradeOrders ?? 'wss://order-stream.kestrelvane.example',
  /** PEM; API keys travel to the vault encrypted with it. */
  uploadPublicKey: nativeConstants.useBetaApi
    ? (nativeConstants.uploadPublicKeyBeta ?? UPLOAD_PUBLIC_KEY_BETA)
    : (nativeConstants.uploadPublicKey ?? UPLOAD_PUBLIC_KEY),
};
