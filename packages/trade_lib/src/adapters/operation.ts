/** The type of an adapter's method that calls a function with the adapter as first argument. */
export type Operation<Fn> = Fn extends (api: never, ...args: infer Args) => infer Result
  ? (...args: Args) => Result
  : never;

const failWith = (message: string) => (): never => {
  throw new Error(message);
};

/** For operations that an adapter doesn't support: they throw when they are called. */
export const notImplemented = failWith('Method not implemented.');
export const notImplementedPlain = failWith('Method not implemented');
export const notImplementedShort = failWith('not implemented');
