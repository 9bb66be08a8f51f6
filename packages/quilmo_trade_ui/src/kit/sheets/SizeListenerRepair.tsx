import { type PropsWithChildren, useEffect, useState } from 'react';
import { Dimensions, type NativeEventSubscription } from 'react-native';

const { addEventListener } = Dimensions;

const Collector = ({ added }: { added: NativeEventSubscription[] }) => {
  useEffect(() => {
    Dimensions.addEventListener = (type, handler) => {
      const listener = addEventListener.call(Dimensions, type, handler);
      added.push(listener);
      return listener;
    };
  }, [added]);
  return null;
};

/**
 * @gorhom/bottom-sheet 5.2.14 listens for new window sizes and never stops (`useAnimatedLayout`):
 * every sheet that was ever open stays in memory. Around one, this collects the listeners that are
 * added while it mounts, and removes them with it. It can go when the library removes its own.
 */
export const SizeListenerRepair = ({ children }: PropsWithChildren) => {
  const [added] = useState<NativeEventSubscription[]>(() => []);

  // React runs the effects of children first, in their order, and this one at once after them.
  useEffect(() => {
    Dimensions.addEventListener = addEventListener;
    return () => {
      for (const listener of added.splice(0)) listener.remove();
    };
  }, [added]);

  return (
    <>
      <Collector added={added} />
      {children}
    </>
  );
};
