import { anything } from './anything';
import type { Clock } from './clock';

const SIZE = { width: 390, height: 844 };
export const FRAME = { x: 0, y: 0, ...SIZE };
export const INSETS = { top: 24, left: 0, right: 0, bottom: 0 };
export const DISPLAY = { ...SIZE, scale: 2, fontScale: 1, densityDpi: 320 };

type Props = Readonly<Record<string, unknown>>;

interface ViewNode {
  tag: number;
  name: string;
  props: Props;
  /** What React Native finds the view again by. */
  handle: unknown;
  children: ViewNode[];
}

type Dispatch = (handle: unknown, event: string, body: object) => void;

/** Keeps the app's views as plain records, and tells each its layout once. */
export function createScreen(clock: Clock) {
  /** Every text that the app has ever drawn. */
  const texts = new Set<string>();
  const unmeasured: ViewNode[] = [];
  let dispatch: Dispatch = () => {};

  const measure = () => {
    for (const { handle, name, props } of unmeasured.splice(0)) {
      if (props?.onLayout) {
        clock.later(() => dispatch(handle, 'topLayout', { layout: FRAME }));
      }
      if (name === 'RNCSafeAreaProvider') {
        clock.later(() => dispatch(handle, 'topInsetsChange', { insets: INSETS, frame: FRAME }));
      }
    }
  };

  const manager = anything({
    createNode(tag: number, name: string, _root: number, props: Props, handle: unknown): ViewNode {
      const node = { tag, name, props, handle, children: [] };
      unmeasured.push(node);
      if (name === 'RCTRawText') texts.add(String(props.text));
      return node;
    },
    // The children of a new copy are appended one by one.
    cloneNodeWithNewChildren: (node: ViewNode) => ({ ...node, children: [] }),
    cloneNodeWithNewProps: (node: ViewNode, changed: Props) => ({
      ...node,
      props: { ...node.props, ...changed },
    }),
    cloneNodeWithNewChildrenAndProps: (node: ViewNode, changed: Props) => ({
      ...node,
      children: [],
      props: { ...node.props, ...changed },
    }),
    createChildSet: () => [],
    appendChild: (node: ViewNode, child: ViewNode) => node.children.push(child),
    appendChildToSet: (set: ViewNode[], child: ViewNode) => set.push(child),
    completeRoot: measure,
    registerEventHandler(handler: Dispatch) {
      dispatch = handler;
    },
    unstable_getCurrentEventPriority: () => 32,
    unstable_DefaultEventPriority: 32,
  });
  return { texts, manager };
}
