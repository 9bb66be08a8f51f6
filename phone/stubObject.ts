/** An object on which every method exists: those in `members`, and `otherMethod` for all others. */
export const stubObject = (members: object = {}, otherMethod: unknown = () => undefined) =>
  new Proxy(members, {
    get(_, name) {
      // `then` stays undefined: otherwise `await` would take the object for a promise.
      const isKnown = name in members || name === 'then';
      return isKnown ? Reflect.get(members, name) : otherMethod;
    },
  });
