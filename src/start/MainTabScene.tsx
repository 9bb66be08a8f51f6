import { useNavigationState, useRoute } from '@react-navigation/native';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { ScreenSuspense } from '../navigation/ScreenSuspense';

/**
 * Phones take a tab that is not chosen off the screen by themselves. A browser would draw it behind
 * the chosen one, and read its texts aloud.
 */
export const MainTabScene = ({ children }: PropsWithChildren) => {
  const { key } = useRoute();
  const isChosen = useNavigationState((state) => state.routes[state.index]?.key === key);
  return (
    <View style={isChosen ? styles.chosen : styles.hidden}>
      <ScreenSuspense>{children}</ScreenSuspense>
    </View>
  );
};

const styles = StyleSheet.create({ chosen: { flex: 1 }, hidden: { flex: 1, display: 'none' } });
