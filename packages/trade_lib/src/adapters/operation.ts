/**
 * Removes the first parameter, the adapter, from a function's type: adapters have such functions as
 * methods.
 */
export type Operation<Fn> = Fn extends (api: never, ...args: infer Args) => infer Result
  ? (...args: Args) => Result
  : never;

const failWith = (message: string) => (): never => {
  throw new Error(message);
};

/** Methods for what an adapter doesn't support. They throw when they are called. */
export const notImplemented = failWith('Method not implemented.');
export const notImplementedPlain = failWith('Method not implemented');
export const notImplementedShort = failWith('not implemented');
