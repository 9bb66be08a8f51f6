export interface Point {
  x: number;
  y: number;
}

/** What a test does with a browser, whichever driver controls it. */
export interface TestBrowser {
  open(address: string): Promise<void>;
  /** Runs a function in the page, which must use nothing but its arguments. */
  run<Result>(
    act: (...args: string[]) => Result | Promise<Result>,
    ...args: string[]
  ): Promise<Result>;
  click(point: Point): Promise<void>;
  /** Types into the focused field. */
  type(text: string): Promise<void>;
  pressTab(): Promise<void>;
  /**
   * Presses the browser's own Back button. Unlike `history.back()`, it skips entries that a page has
   * added without a press of the user.
   */
  pressBack(): Promise<void>;
  close(): Promise<void>;
}

/** The size of the browser's page. WebKit's window can't be narrower than its toolbar, 447 points. */
export const PHONE = { width: 390, height: 844 };

/** The time limit for the start of a browser, which takes long on a busy machine. */
export const TIMEOUT_MS = 120_000;
