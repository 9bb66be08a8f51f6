/**
 * Functions that Hermes, the JavaScript engine of phones, has in addition to the `lib` in
 * `tsconfig.json`.
 */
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

/** The websockets of phones also have `binaryType`, but React Native's types leave it out. */
interface WebSocket {
  binaryType: 'arraybuffer' | 'blob';
}
