import { render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Image } from 'react-native';
import { expect, it } from 'vitest';

it('has a name when it gets one, and lets libraries hold it as they hold any view', () => {
  const ref = createRef<Image>();
  render(<Image ref={ref} testID="flag" source={{ uri: '/flag.png' }} aria-label="Alert" />);
  const picture = screen.getByRole('img', { name: 'Alert' });
  expect(screen.getByTestId('flag')).toBe(picture);
  expect(ref.current).toBe(picture);
});
