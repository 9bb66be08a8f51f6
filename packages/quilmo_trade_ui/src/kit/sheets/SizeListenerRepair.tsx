import { type PropsWithChildren, useEffect, useState } from 'react';
import { Dimensions, type NativeEventSubscription } from 'react-native';

const { addEventListener } = Dimensions;

const Collector = ({ listeners }: { listeners: NativeEventSubscription[] }) => {
  useEffect(() => {
    Dimensions.addEventListener = (type, handler) => {
      const listener = addEventListener.call(Dimensions, type, handler);
      listeners.push(listener);
      return listener;
    };
  }, [listeners]);
  return null;
};

/**
 * @gorhom/bottom-sheet 5.2.14 listens for new window sizes and never stops (`useAnimatedLayout`):
 * every sheet that was ever open stays in memory. This component wraps a sheet, collects the
 * listeners that the sheet adds while it mounts, and removes them when it unmounts. Delete this
 * component when the library removes its listeners itself.
 */
export const SizeListenerRepair = ({ children }: PropsWithChildren) => {
  const [listeners] = useState<NativeEventSubscription[]>(() => []);

  // React runs the effects of children first, in their order. So `Collector` starts to collect, the
  // sheet adds its listeners, and this effect stops the collecting.
  useEffect(() => {
    Dimensions.addEventListener = addEventListener;
    return () => {
      for (const listener of listeners.splice(0)) listener.remove();
    };
  }, [listeners]);

  return (
    <>
      <Collector listeners={listeners} />
      {children}
    </>
  );
};
