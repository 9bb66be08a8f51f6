export class AssertionError extends Error {
  override name = 'AssertionError';
}

function isEmpty(value: unknown): boolean {
  if (value === null || value === undefined || value === '') return true;
  if (Array.isArray(value)) return value.length === 0;
  if (typeof value !== 'object') return false;
  // An instance has its members in its class.
  return Object.getPrototypeOf(value) === Object.prototype && Object.keys(value).length === 0;
}

type With<T, K extends keyof T> = T & { [P in K]-?: NonNullable<T[P]> };

function hasMember<T, K extends keyof T>(value: T, name: K): value is With<T, K> {
  return value !== null && value !== undefined && value[name] !== undefined && value[name] !== null;
}

/**
 * States what must hold for the code to be right; for the conditions of everyday use there are
 * error records. Hands the value back, so that the type check knows it too.
 */
export function expect<T>(value: T) {
  return {
    to: {
      not: {
        be: {
          empty(): NonNullable<T> {
            if (value === null || value === undefined || isEmpty(value)) {
              throw new AssertionError('expected a value that is not empty');
            }
            return value;
          },
        },
      },
      have: {
        property<K extends keyof T>(name: K): With<T, K> {
          if (!hasMember(value, name)) {
            throw new AssertionError(`expected a value that has "${String(name)}"`);
          }
          return value;
        },
      },
    },
  };
}
