/**
 * Tests ports by listening briefly; `checkPort` rejects if the port is busy.
 */
export function checkPort(port: number): Promise<void>;
/**
 * The port is released again before the promise resolves.
 */
export function findFreePort(): Promise<number>;
