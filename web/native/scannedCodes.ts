type Reader = (text: string) => void;

/** The camera views that look for codes now. */
const readers = new Set<Reader>();

export function watchForCodes(read: Reader): () => void {
  readers.add(read);
  return () => readers.delete(read);
}

/** Holds a code before the camera, also on machines without one. */
export const simulateScan: Reader = (text) => {
  for (const read of readers) read(text);
};
