/*
 * Starts Chromium through Playwright, adding the caller's flags after a fixed set.
 */
import type { Browser } from 'playwright-core';

export function launchChromium(moreFlags?: readonly string[]): Promise<Browser>;
