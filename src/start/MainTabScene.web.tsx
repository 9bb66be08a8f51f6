import { useNavigationState, useRoute } from '@react-navigation/native';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { ScreenSuspense } from '../navigation/ScreenSuspense';

/**
 * The page of a main tab. Hides the tabs that aren't selected: a browser would show them behind the
 * selected one, and screen readers would read their texts.
 */
export const MainTabScene = ({ children }: PropsWithChildren) => {
  const { key } = useRoute();
  const isSelected = useNavigationState((state) => state.routes[state.index]?.key === key);
  return (
    <View style={isSelected ? styles.selected : styles.hidden}>
      <ScreenSuspense>{children}</ScreenSuspense>
    </View>
  );
};

const styles = StyleSheet.create({ selected: { flex: 1 }, hidden: { flex: 1, display: 'none' } });
