import { BUILT_IN_ADDRESSES } from './hostTable';
import { nativeConstants } from './nativeConstants';

/**
 * Addresses and public keys that aren't part of the host table. Whoever deploys the app sets their
 * own in its native part. Nobody has the private keys that belong to the built-in public keys, so
 * nobody can decrypt a secret that was uploaded with them.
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

const ACCOUNT_PUBLIC_KEY_BETA = `-----BEGIN PUBLIC KEY-----
MIICIjANBgkqhkiG9w0BAQEFAAOCAg8AMIICCgKCAgEAlRzvVunzeFuTfTmlkbVL
WDW1a2WiqfCz9XE6X610DYXw8j7MIxlfXe/ji5c6iqPy7bq79PKE6QXOTsFQVhmc
3x4lx7tDiaXFTPlJV/3A44lkynIB7U7tJPfzIz62I/2XQ7AKj4xl8Sz55rLGujed
w0bnfrZNRAUqQMGWTc55xuTgBGrxKo5Oh/nQcUUIjuUKFRTgLmML56BjRpNLpYWE
Gnfi2YnluR/IPj1k+OjS8PVKCF5hYHKuSt3tiUH6V40TiONiBz+wZxwazEk2L8I2
fUNdFB0VLvvSKfAfjvlv4ja7iDW6tAQXSsz+mKg7LCi2jEGzm/GmLR6IhORt7mqL
vzge9QOVILhl7qWW6QsianO3s56Y9aawHY2eJ21nBtHk/S6chddsG+KZCcs2b/Dw
ueIGya/XaNVRsoR8rc++xAu+x8EtdncK2OnR7V+xtbeggTtsjLXiCP3dBWgFTEJ+
J220rPxJdT8GEY/wvp0QXFXqogZAgeyvITh85S0pQJQyBbmPw6apyg1+1PH10lbF
W91j92ZyXhM/6GQUQ0rXL9bZFfdgPkoh9R5WbXWgUCLyVt+ZcrPfu0du1rgbHKYC
7y4LbQfyr36Jx1FMvSKnmnU4ebzNdAR+jGkf9WySsz+17lsOv3mA5F2V+W3N3DlH
zyBoo4G5ioZ4/1Wjht6b7/cCAwEAAQ==
-----END PUBLIC KEY-----`;

export const buildSettings = {
  tickerSocket: nativeConstants.tickerSocket ?? BUILT_IN_ADDRESSES.tickerSocket,
  tradeOrders: nativeConstants.tradeOrders ?? BUILT_IN_ADDRESSES.tradeOrders,
  legacyPush: nativeConstants.legacyPush ?? BUILT_IN_ADDRESSES.legacyPush,
  webDomain: nativeConstants.webDomain?.toLowerCase() ?? BUILT_IN_ADDRESSES.webDomain,
  /** PEM key that encrypts the users' exchange keys on their way to the operator's vault. */
  uploadPublicKey: nativeConstants.useBetaApi
    ? (nativeConstants.uploadPublicKeyBeta ?? UPLOAD_PUBLIC_KEY_BETA)
    : (nativeConstants.uploadPublicKey ?? UPLOAD_PUBLIC_KEY),
  /** PEM key that encrypts new passwords. If absent, the account client uses its own key. */
  accountPublicKey: nativeConstants.useBetaApi
    ? (nativeConstants.accountPublicKeyBeta ?? ACCOUNT_PUBLIC_KEY_BETA)
    : nativeConstants.accountPublicKey,
};
