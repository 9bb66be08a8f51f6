import type { PropsWithChildren } from 'react';

/**
 * Renders only its children, because gestures need no root in browsers. This way, the gesture
 * library loads only with the first sheet.
 */
export const GestureRoot = ({ children }: PropsWithChildren) => children;
