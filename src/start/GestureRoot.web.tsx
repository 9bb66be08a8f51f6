import type { PropsWithChildren } from 'react';

/**
 * Browsers need no root for gestures. Without one, the gesture library loads only with the first
 * sheet.
 */
export const GestureRoot = ({ children }: PropsWithChildren) => children;
