/** A module's function as a member of the adapter, which is its first argument. */
export type Operation<Fn> = Fn extends (api: never, ...args: infer Args) => infer Result
  ? (...args: Args) => Result
  : never;

const failWith = (message: string) => (): never => {
  throw new Error(message);
};

/** What an adapter doesn't offer says so when it is called. */
export const notImplemented = failWith('Method not implemented.');
export const notImplementedPlain = failWith('Method not implemented');
export const notImplementedShort = failWith('not implemented');
