import { type ComponentType, lazy, useState } from 'react';
import { loadForScreen, loadInAdvance } from './loadWithRetry';

/**
 * Like React's `lazy`, for a component that may be loaded in advance by its `preload`, and then
 * appears at once. One of `lazy` would first show the fallback of its `Suspense` for 0.3 seconds.
 */
export function preloadableComponent<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
  onFirstFailure?: () => void,
) {
  let Loaded: ComponentType<Props> | undefined;
  const loadPart = async () => {
    const part = await load();
    Loaded = part.default;
    return part;
  };
  const Lazy = lazy(() => loadForScreen(loadPart, onFirstFailure));
  const preload = () => loadInAdvance(loadPart);
  return Object.assign(
    (props: Props) => {
      // Keeps its choice: a later change from `Lazy` to `Loaded` would mount the component again.
      const [Component] = useState(() => Loaded ?? Lazy);
      return <Component {...props} />;
    },
    { preload },
  );
}
