import { isEmpty } from './isEmpty';

class AssertionError extends Error {
  override name = 'AssertionError';
}

type With<T, K extends keyof T> = T & { [P in K]-?: NonNullable<T[P]> };

function hasMember<T, K extends keyof T>(value: T, name: K): value is With<T, K> {
  return value !== null && value !== undefined && value[name] !== undefined && value[name] !== null;
}

/**
 * Asserts conditions that only a programming error can break; expected failures are reported as
 * error records instead. Returns the value with its narrowed type.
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
