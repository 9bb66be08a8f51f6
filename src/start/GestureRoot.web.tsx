import type { PropsWithChildren } from 'react';

/** A browser needs no root for gestures, and so doesn't load their library before the first sheet. */
export const GestureRoot = ({ children }: PropsWithChildren) => children;
