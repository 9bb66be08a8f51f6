import { createAsyncStorage } from '@react-native-async-storage/async-storage';

/**
 * Opens a storage of texts on the device. If the device blocks it, new texts are kept in memory, and
 * saved as soon as the storage works. All other texts can't be read then: reading them fails,
 * because saved texts must not look absent. While the storage doesn't answer, all reads wait: after
 * a timeout, the user would look signed out.
 */
export function openStorage(name: string) {
  const storage = createAsyncStorage(name);
  /** What the storage hasn't saved yet; null for a removed text. */
  const unsaved = new Map<string, string | null>();
  let isUsable: Promise<boolean> | undefined;

  async function save(key: string, text: string | null): Promise<void> {
    unsaved.set(key, text);
    try {
      await (text === null ? storage.removeItem(key) : storage.setItem(key, text));
    } catch (failure) {
      // Lets the next access save the text again.
      isUsable = undefined;
      throw failure;
    }
    const hasChanged = unsaved.get(key) !== text;
    if (!hasChanged) unsaved.delete(key);
  }

  /**
   * Checks whether the storage works, and saves what it has failed to save. Checks again only after a
   * failure.
   */
  function checkUsable(): Promise<boolean> {
    isUsable ??= storage
      .getItem('')
      .then(() => Promise.allSettled([...unsaved].map(([key, text]) => save(key, text))))
      .then(
        () => true,
        () => {
          isUsable = undefined;
          return false;
        },
      );
    return isUsable;
  }

  async function write(key: string, text: string | null): Promise<void> {
    if (await checkUsable()) await save(key, text);
    else unsaved.set(key, text);
  }

  return {
    async getItem(key: string): Promise<string | null> {
      await checkUsable();
      const text = unsaved.get(key);
      return text === undefined ? storage.getItem(key) : text;
    },
    setItem: (key: string, text: string) => write(key, text),
    removeItem: (key: string) => write(key, null),
  };
}
