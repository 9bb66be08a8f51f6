/*
 * Checks that a labelled picture is one element: the image role, the test ID and the ref must all
 * lead to the same node.
 */
import { render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Image } from 'react-native';
import { expect, it } from 'vitest';

it('has an accessible name if it gets one, and a ref to its element', () => {
  const ref = createRef<Image>();
  render(<Image ref={ref} testID="flag" source={{ uri: '/flag.png' }} aria-label="Alert" />);
  const picture = screen.getByRole('img', { name: 'Alert' });
  expect(screen.getByTestId('flag')).toBe(picture);
  expect(ref.current).toBe(picture);
});
