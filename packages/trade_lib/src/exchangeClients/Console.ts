type Listener = (message: string, tag: string) => void;

let listener: Listener | undefined;

/**
 * Sets the listener for debug output. Messages contain signed queries and balances, so the app
 * never listens.
 */
export function listenToConsole(newListener: Listener | undefined): void {
  listener = newListener;
}

export const Console = {
  tag(tag: string, message: string): void {
    listener?.(message, tag);
  },
  log(message: string): void {
    listener?.(message, '');
  },
};
