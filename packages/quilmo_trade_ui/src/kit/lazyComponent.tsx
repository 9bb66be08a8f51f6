import { loadWithRetry } from '@kestrelvane/ui_base';
import { type ComponentType, lazy, Suspense } from 'react';
import { LoadingView } from './feedback/LoadingView';

/**
 * A part of a screen that is loaded when it is first drawn, such as a form or a sheet: most users
 * never open most of them. Its properties and its handle (`ref`) are those of the part itself.
 */
export const lazyComponent = <Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): ComponentType<Props> => {
  const Part = lazy<ComponentType<Props>>(() =>
    loadWithRetry(async () => ({ default: await load() })),
  );
  return (props: Props) => (
    <Suspense fallback={<LoadingView />}>
      <Part {...props} />
    </Suspense>
  );
};
