type ScanListener = (text: string) => void;

/** The listeners of the open camera views. */
const listeners = new Set<ScanListener>();

export function watchForCodes(listener: ScanListener): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Simulates the scan of a QR code, also on machines without a camera. */
export const simulateScan: ScanListener = (text) => {
  for (const listener of listeners) listener(text);
};
