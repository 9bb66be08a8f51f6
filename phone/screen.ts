import type { Clock } from './clock';
import { createFinger } from './finger';
import { stubObject } from './stubObject';

const SIZE = { width: 390, height: 844 };
export const FRAME = { x: 0, y: 0, ...SIZE };
export const INSETS = { top: 24, left: 0, right: 0, bottom: 0 };
export const DISPLAY = { ...SIZE, scale: 2, fontScale: 1, densityDpi: 320 };

/** Returns left, top, width and height. Nothing is drawn, so each view lies above the screen. */
export const measureView = () => [0, -1000, 390, 46];

/** The properties of a view; null if it has none, or if none has changed. */
type Props = Readonly<Record<string, unknown>> | null;

type Dispatch = (view: unknown, event: string, body: object) => void;

/**
 * Simulates the screen without drawing: collects the texts, reports a layout to each view once, and taps
 * buttons.
 */
export function createScreen(clock: Clock) {
  /** Every text that the app has shown so far. */
  const texts = new Set<string>();
  /** The view that has shown each text last. */
  const views = new Map<string, unknown>();
  const unmeasured: (() => void)[] = [];
  let dispatch: Dispatch = () => {};

  const read = (props: Props) => {
    if (props?.text) texts.add(String(props.text));
    return {};
  };

  const manager = stubObject({
    createNode(_tag: number, name: string, _root: number, props: Props, view: unknown) {
      if (props?.onLayout) {
        unmeasured.push(() => dispatch(view, 'topLayout', { layout: FRAME }));
      }
      if (name === 'RNCSafeAreaProvider') {
        unmeasured.push(() => dispatch(view, 'topInsetsChange', { insets: INSETS, frame: FRAME }));
      }
      if (props?.text) views.set(String(props.text), view);
      return read(props);
    },
    cloneNodeWithNewChildren: () => ({}),
    cloneNodeWithNewProps: (_node: object, changed: Props) => read(changed),
    cloneNodeWithNewChildrenAndProps: (_node: object, changed: Props) => read(changed),
    createChildSet: () => [],
    completeRoot() {
      for (const reportLayout of unmeasured.splice(0)) clock.later(reportLayout);
    },
    registerEventHandler(handler: Dispatch) {
      dispatch = handler;
    },
    unstable_getCurrentEventPriority: () => 32,
    unstable_DefaultEventPriority: 32,
  });
  return {
    texts,
    manager,
    tap: createFinger(
      (text) => views.get(text),
      (...event) => dispatch(...event),
      clock,
    ),
  };
}
