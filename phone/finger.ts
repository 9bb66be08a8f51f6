import type { Clock } from './clock';

/** React's record of one part of the page. Lists only the fields that a touch needs. */
interface Fiber {
  readonly return: Fiber;
  readonly memoizedProps: {
    readonly onGestureHandlerStateChange?: (event: { nativeEvent: object }) => void;
  } | null;
  readonly stateNode: { readonly handlerTag?: number; readonly canonical?: object } | null;
}

const TAP_MS = 60;

/** The states of a gesture in react-native-gesture-handler. */
const UNDETERMINED = 0;
const BEGAN = 2;
const ACTIVE = 4;
const END = 5;

/** Simulates a finger that taps buttons, since nothing is drawn that a real one could hit. */
export function createFinger(
  viewOf: (text: string) => unknown,
  dispatch: (view: unknown, event: string, body: object) => void,
  { pass }: Pick<Clock, 'pass'>,
) {
  /** Taps the button with this text, at this place of the screen. */
  return async (text: string, x: number, y: number): Promise<void> => {
    const ancestors: Fiber[] = [];
    for (let fiber = viewOf(text) as Fiber; fiber; fiber = fiber.return) ancestors.push(fiber);
    const touched = ancestors.find(({ stateNode }) => stateNode?.canonical);
    if (!touched) throw `No button says "${text}".`;

    const report = (event: string, pageX = x, pageY = y) => {
      const touch = { identifier: 0, pageX, pageY, timestamp: Date.now() };
      const touches = event === 'topTouchStart' ? [touch] : [];
      dispatch(touched, event, { ...touch, touches, changedTouches: [touch] });
    };
    const gesture = ancestors.find((fiber) => fiber.memoizedProps?.onGestureHandlerStateChange);
    const changeGesture = (oldState: number, state: number) =>
      gesture?.memoizedProps?.onGestureHandlerStateChange?.({
        nativeEvent: {
          handlerTag: gesture.return.stateNode?.handlerTag,
          oldState,
          state,
          pointerInside: true,
        },
      });

    report('topTouchStart');
    changeGesture(UNDETERMINED, BEGAN);
    changeGesture(BEGAN, ACTIVE);
    // A button of the gesture library takes the touch from React Native.
    if (gesture) report('topTouchCancel', 0, 0);
    await pass(TAP_MS);
    if (gesture) changeGesture(ACTIVE, END);
    else report('topTouchEnd');
  };
}
