import { render, screen } from '@testing-library/react';
import { useLayoutEffect } from 'react';
import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';
import { AppStateProvider, useAppActive } from './useAppActive';

const Page = ({ onRendered }: { onRendered: () => void }) => {
  useLayoutEffect(onRendered, [onRendered]);
  return <Text>{useAppActive() ? 'active' : 'inactive'}</Text>;
};

test('notices that the app comes to the foreground while its first screen renders', async () => {
  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  const comeToForeground = () => {
    visibility.mockReturnValue('visible');
    document.dispatchEvent(new Event('visibilitychange'));
  };
  render(
    <AppStateProvider>
      <Page onRendered={comeToForeground} />
    </AppStateProvider>,
  );
  expect(await screen.findByText('active')).toBeTruthy();
});
