import { startTransition, useState } from 'react';

/**
 * Whether a text field has the focus, or a button beside it that is visible only meanwhile. Call the
 * returned functions for both: screen readers and the Tab key move the focus to a button before they
 * press it, and the button must not disappear then.
 */
export function useFocusWithin() {
  const [isFocused, setFocused] = useState(false);
  return {
    isFocused,
    onFocus: () => setFocused(true),
    // A transition waits until the next element has reported its focus.
    onBlur: () => startTransition(() => setFocused(false)),
  };
}
