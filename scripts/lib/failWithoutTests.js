/** Reporter for Vitest that lets a run fail if no test has the name that was asked for. */
export default class FailWithoutTests {
  onTestRunEnd(files, _errors, reason) {
    const tests = files.flatMap((file) => [...file.children.allTests()]);
    if (reason !== 'passed' || tests.some((test) => test.result().state !== 'skipped')) return;
    console.error('No test has this name.');
    process.exitCode = 1;
  }
}
