import { chromium } from 'playwright-core';
import { findChromium } from './install.js';

/**
 * Flags that stop Chromium from loading and updating things by itself, which would disturb tests.
 */
const chromiumFlags = [
  '--disable-gpu',
  '--disable-background-networking',
  '--disable-sync',
  '--disable-component-update',
  '--disable-quic',
  '--no-first-run',
];

/** Starts Chromium, which `installChromium` must have found or installed before. */
export const launchChromium = (moreFlags = []) =>
  chromium.launch({ executablePath: findChromium(), args: [...chromiumFlags, ...moreFlags] });
