// @vitest-environment jsdom
import '../../../web/test/setup';
import { render, screen } from '@testing-library/react';
import { createElement } from 'react';
import { afterEach, expect, it, vi } from 'vitest';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { IcoCard } from './IcoCard';

afterEach(() => vi.unstubAllEnvs());

// Midnight UTC on 1 July is still 30 June in New York but already 9:00 on 1 July in Tokyo, so a
// date formatted in the phone's own zone would fail the first case.
it.each(['America/New_York', 'Asia/Tokyo'])('shows the date of an ICO in %s', (timeZone) => {
  vi.stubEnv('TZ', timeZone);
  startApp();
  // `Date.UTC` counts months from 0, so 6 is July. The field holds seconds, hence the division.
  const info = { ico_publish_time: Date.UTC(2017, 6, 1) / 1000 };
  render(createElement(IcoCard, { info }), { wrapper: InApp });
  expect(screen.getByText('07/01/2017')).toBeTruthy();
});
