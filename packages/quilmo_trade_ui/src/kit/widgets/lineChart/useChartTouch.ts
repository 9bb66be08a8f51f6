import type { GestureResponderEvent, ViewProps } from 'react-native';
import { useVariable } from '../../hooks/useVariable';

/** A finger that has moved no further has tapped. */
const TAP_REACH = 8;

/**
 * Tells where on a chart a finger taps, or goes as it moves across. A finger that moves up or down
 * scrolls the page, also from here.
 */
export const useChartTouch = (onPlace: (place: number) => void): ViewProps => {
  const [start, setStart] = useVariable({ pageX: 0, pageY: 0, locationX: 0 });

  const wayOf = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
    const across = pageX - start.current.pageX;
    const length = Math.max(Math.abs(across), Math.abs(pageY - start.current.pageY));
    // The finger may have left the chart, so its place is told from where it began.
    return {
      length,
      isAcross: Math.abs(across) === length,
      place: start.current.locationX + across,
    };
  };

  return {
    onStartShouldSetResponder: () => true,
    // The page may scroll, but must not turn to the next tab.
    onResponderTerminationRequest: () => false,
    onResponderGrant: ({ nativeEvent: { pageX, pageY, locationX } }) =>
      setStart({ pageX, pageY, locationX }),
    onResponderMove: (event) => {
      const { length, isAcross, place } = wayOf(event);
      if (length > TAP_REACH && isAcross) onPlace(place);
    },
    onResponderRelease: (event) => {
      const { length, place } = wayOf(event);
      if (length <= TAP_REACH) onPlace(place);
    },
  };
};
