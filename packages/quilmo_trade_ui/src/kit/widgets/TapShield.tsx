import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** Impatient taps follow each other faster, and nobody has read a new page sooner. */
const QUIET_MS = 400;

/**
 * Lies over what has just opened. Several quick taps on the button before must press neither what
 * rises under the finger nor what it hides: until the last of them is over, the shield takes them.
 */
export const TapShield = () => {
  const [lastTap, setLastTap] = useState(Date.now);
  const [isUp, setUp] = useState(true);

  useEffect(() => {
    const lowering = setTimeout(() => setUp(false), lastTap + QUIET_MS - Date.now());
    return () => clearTimeout(lowering);
  }, [lastTap]);

  // It stays where it is: no browser tells of the end of a touch whose target has gone, and the
  // next tap would be lost.
  return (
    <View
      style={[styles.shield, { pointerEvents: isUp ? 'auto' : 'none' }]}
      onStartShouldSetResponder={() => {
        setLastTap(Date.now());
        return true;
      }}
    />
  );
};

const styles = StyleSheet.create({
  // Not visible, but Android's gesture system lets touches through a view without a colour.
  shield: { ...StyleSheet.absoluteFill, backgroundColor: '#00000001' },
});
