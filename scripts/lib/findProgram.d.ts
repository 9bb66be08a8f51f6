/**
 * Searches PATH folder by folder, so an earlier folder outranks an earlier name.
 */
export function findProgram(...names: string[]): string | undefined;
