/** An object on which every method exists; `own` are those that must answer something. */
export const stubObject = (own: object = {}, answer: unknown = () => undefined) =>
  new Proxy(own, {
    get: (known, name) => (name in known || name === 'then' ? Reflect.get(known, name) : answer),
  });
