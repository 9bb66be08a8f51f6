/** Stands in for an operation whose module has its signature but not yet its work. */
export function notWritten(): never {
  throw 'not implement';
}
