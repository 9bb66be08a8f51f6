import { loadForScreen } from '@kestrelvane/ui_base';
import { type ComponentType, lazy, Suspense } from 'react';
import { LoadingView } from './feedback/LoadingView';

/**
 * A component that is loaded when it is first rendered, such as a form or a sheet: most users never
 * open most of them. It takes the same properties and `ref` as the loaded component.
 */
export const lazyComponent = <Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): ComponentType<Props> => {
  const LoadedComponent = lazy<ComponentType<Props>>(() =>
    loadForScreen(async () => ({ default: await load() })),
  );
  return (props: Props) => (
    <Suspense fallback={<LoadingView />}>
      <LoadedComponent {...props} />
    </Suspense>
  );
};
