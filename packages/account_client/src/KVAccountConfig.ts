const PLACEHOLDER_KEY = `-----BEGIN PUBLIC KEY-----
MIICIjANBgkqhkiG9w0BAQEFAAOCAg8AMIICCgKCAgEAoqV1Irt/hCOabQOkvT5N
BznrEoLqJ4dO5/N1+QgtCoSjWz9ouBUecjDyN1J5ow2QJPO+g3QPqM697B869+u+
0Ymc6TObJd0Qq9Nj3r+nOHNpLqkdxgzfnmNOOLYwTKYQalpZkvUHTHDXzBNLoKDk
HjH7p/VgwJYY8RaEjWR9X7pFIKd0GzBD1uNWnkGShVI4tkWym20Dz+vzdvYcRaJX
WWZwMJ5MART/rbhNXEvatM5RV/NebE28dkBOu0mEKVxqJZQygJzXFqanpleUc0zq
7a52UFUL21pzpZba+5YGuyBYG/obG348ORMFsbJm0SRtjVYtsXdwx/8dYCp0yUCq
eIbXnFwFUKbNV8beKDHwWxB6zM2LOxufc05mtmA4ksjWfhPfKevleEYr5Hbjz17Q
mEDGpkOUNxoJJrKjbjMglT5W881wx/nqUC7q9nzrg4erC/jImScZBH2eD8GrSCDa
Hrp2t9ECm65PmD4TYg0N8bO5cqrsEtHLmlVjrgG+Pt34+IlTQJz57J3YP0YhH6zk
wm/rAfbqnRQ7HFbX5LBNHEzS719Hf4xsjjNQzYwAQbjSYyL0S/fknf3ouCkEqFil
aDq2vK8n7AcKxTbqoCrcd9GIJcEJ5QcU1zBtpAFDi5/EhvDCaR1sILMMH//wH1gg
4huaJfHNp22NAtTmQW/HB9sCAwEAAQ==
-----END PUBLIC KEY-----`;

/** Settings of the client, one record for the whole process. */
export const KVAccountConfig = {
  DEBUG: false,

  /**
   * The public key (PEM text) that encrypts new passwords, unless the service sends a key of its
   * own. The default is a placeholder whose private key doesn't exist, so no service can decrypt
   * such a password: each deployment must set its own key.
   */
  RSAPublicKey: PLACEHOLDER_KEY,

  log(value: unknown): void {
    if (KVAccountConfig.DEBUG)
      console.log(typeof value === 'string' ? value : JSON.stringify(value));
  },
};
