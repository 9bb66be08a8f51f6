import type { RefObject } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import observeLayout from 'react-native-web/dist/modules/useElementLayout';

/** Returns false for a view on a hidden tab or page, whose size and position are 0. */
export const hasLayout = (view: Element): boolean => view.getClientRects().length > 0;

/**
 * Reports the size of every view of react-native-web. When another tab or page covers a view,
 * browsers report a size of 0, and a pager would remove its other tabs with all their inputs.
 * Therefore hidden views report nothing here.
 */
export default function useElementLayout(
  view: RefObject<Element | null>,
  onLayout?: (event: LayoutChangeEvent) => void,
): void {
  const reportIfVisible = (event: LayoutChangeEvent) => {
    if (view.current && hasLayout(view.current)) onLayout?.(event);
  };
  observeLayout(view, onLayout && reportIfVisible);
}
