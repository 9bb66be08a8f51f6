import { refusalCode, refuse } from './reply';

/** Reads one value of a request body, or refuses the call and names the field that is wrong. */
export type Reader<T> = (value: unknown, name: string) => T;

/** Reads and checks a JSON body: `call.body(record({ key_id: filledText }))`. */
export type ReadBody = <T>(reader: Reader<T>) => T;

const wrong = (name: string, wanted: string): never =>
  refuse(refusalCode.malformed, `${name} must be ${wanted}`);

export const text: Reader<string> = (value, name) =>
  typeof value === 'string' ? value : wrong(name, 'a text');

export const filledText: Reader<string> = (value, name) =>
  text(value, name) === '' ? wrong(name, 'a filled text') : text(value, name);

export const number: Reader<number> = (value, name) =>
  typeof value === 'number' && Number.isFinite(value) ? value : wrong(name, 'a number');

export const flag: Reader<boolean> = (value, name) =>
  typeof value === 'boolean' ? value : wrong(name, 'true or false');

export const anything: Reader<unknown> = (value) => value;

export const oneOf =
  <T extends string | number>(...choices: T[]): Reader<T> =>
  (value, name) =>
    choices.find((choice) => choice === value) ?? wrong(name, `one of ${choices.join(', ')}`);

/** Makes a field optional. Null counts as missing: clients send both for "not set". */
export const optional =
  <T>(reader: Reader<T>): Reader<T | undefined> =>
  (value, name) =>
    value === undefined || value === null ? undefined : reader(value, name);

export const list =
  <T>(reader: Reader<T>): Reader<T[]> =>
  (value, name) =>
    Array.isArray(value)
      ? value.map((item, index) => reader(item, `${name}[${index}]`))
      : wrong(name, 'a list');

export const anyRecord: Reader<Record<string, unknown>> = (value, name) =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
    ? { ...value }
    : wrong(name, 'a record');

type Shape = Record<string, Reader<unknown>>;
type Read<S extends Shape> = { [Name in keyof S]: S[Name] extends Reader<infer T> ? T : never };

/** Reads a record that has at least these fields. The result contains no others. */
export function record<S extends Shape>(shape: S): Reader<Read<S>>;
export function record(shape: Shape): Reader<Record<string, unknown>> {
  return (value, name) => {
    const fields = anyRecord(value, name);
    return Object.fromEntries(
      Object.entries(shape).map(([field, reader]) => [
        field,
        reader(fields[field], name === 'body' ? field : `${name}.${field}`),
      ]),
    );
  };
}
