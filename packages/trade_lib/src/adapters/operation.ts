/**
 * Removes the first parameter, the adapter, from a function's type: adapters have such functions as
 * methods.
 */
export type Operation<Fn> = Fn extends (api: never, ...args: infer Args) => infer Result
  ? (...args: Args) => Result
  : never;

/** A method for what an adapter doesn't support. It throws when it is called. */
export const failWith = (message: string) => (): never => {
  throw new Error(message);
};

export const notImplemented = failWith('Method not implemented.');
