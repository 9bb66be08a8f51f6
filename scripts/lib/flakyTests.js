import { appendFileSync, existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { root } from './run.js';

const LIST = join(root, '.cache', 'flaky-tests.txt');

/** Reporter for Vitest that lists the tests which passed only when they were repeated. */
export default class ListFlakyTests {
  onTestCaseResult(test) {
    if (!test.diagnostic()?.flaky) return;
    mkdirSync(join(LIST, '..'), { recursive: true });
    appendFileSync(LIST, `${test.module.relativeModuleId}: ${test.fullName}\n`);
  }
}

/** Returns a line for each test that the reporter has listed, and empties the list. */
export function takeFlakyTests() {
  const lines = existsSync(LIST) ? readFileSync(LIST, 'utf8').trim().split('\n') : [];
  rmSync(LIST, { force: true });
  return lines;
}
