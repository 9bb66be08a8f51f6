type Deliver = (channel: string, data: unknown) => void;

export type UserPushes = ReturnType<typeof createUserPushes>;

/** Sends changes of a user's orders and bots to that user's open sockets. */
export function createUserPushes() {
  const listeners = new Map<Deliver, string>();
  return {
    /** Subscribes to the changes of a user. Returns the function that ends the subscription. */
    listen(userId: string, deliver: Deliver): () => void {
      listeners.set(deliver, userId);
      return () => listeners.delete(deliver);
    },
    send(userId: string, channel: string, data: unknown): void {
      for (const [deliver, listener] of listeners) if (listener === userId) deliver(channel, data);
    },
  };
}
