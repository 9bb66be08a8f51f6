/** Replaces the phone's key-value storage, which needs IndexedDB in a browser. */
const databases = new Map<string, Map<string, string>>([
  // The app has already moved the alerts of the former push service, and doesn't ask for them.
  ['kestrelvane', new Map([['need_check_alert_update', 'false']])],
]);

/** Creates a storage. As on a phone, storages with the same name share their values. */
export function createAsyncStorage(name: string) {
  const values = databases.get(name) ?? new Map<string, string>();
  databases.set(name, values);
  return {
    getItem: async (key: string) => values.get(key) ?? null,
    setItem: async (key: string, value: string) => {
      values.set(key, value);
    },
    removeItem: async (key: string) => {
      values.delete(key);
    },
    getMany: async (keys: string[]) =>
      Object.fromEntries(keys.map((key) => [key, values.get(key) ?? null])),
    setMany: async (entries: Record<string, string>) => {
      for (const [key, value] of Object.entries(entries)) values.set(key, value);
    },
    removeMany: async (keys: string[]) => {
      for (const key of keys) values.delete(key);
    },
    getAllKeys: async () => [...values.keys()],
    clear: async () => values.clear(),
  };
}
