/** What Hermes, the phone's engine, has beyond the library that `tsconfig.json` names. */
interface ReadonlyArray<T> {
  findLast<S extends T>(
    matches: (value: T, index: number, array: readonly T[]) => value is S,
  ): S | undefined;
  findLast(matches: (value: T, index: number, array: readonly T[]) => unknown): T | undefined;
}

interface Array<T> {
  findLast<S extends T>(
    matches: (value: T, index: number, array: T[]) => value is S,
  ): S | undefined;
  findLast(matches: (value: T, index: number, array: T[]) => unknown): T | undefined;
}

/** A phone's websocket has it too, but react-native's types leave it out. */
interface WebSocket {
  binaryType: 'arraybuffer' | 'blob';
}
