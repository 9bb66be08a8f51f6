/*
 * Checks that a preloaded component skips the fallback. The query follows `render` without
 * waiting, so a component that was still loading would fail it.
 */
import { render, screen } from '@testing-library/react';
import { Suspense } from 'react';
import { expect, it } from 'vitest';
import { preloadableComponent } from './preloadableComponent';

it('appears at once after it has been loaded in advance', async () => {
  const Page = preloadableComponent(async () => ({ default: () => 'Page' }));
  await Page.preload();
  render(
    <Suspense fallback="Loading">
      <Page />
    </Suspense>,
  );
  expect(screen.queryByText('Page')).not.toBeNull();
});
