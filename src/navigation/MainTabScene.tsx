import { useNavigationState, useRoute } from '@react-navigation/native';
import { type PropsWithChildren, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';

/**
 * Phones take a tab that is not chosen off the screen by themselves. A browser would draw it behind
 * the chosen one, and read its texts aloud.
 */
export const MainTabScene = ({ children }: PropsWithChildren) => {
  const { key } = useRoute();
  const isChosen = useNavigationState((state) => state.routes[state.index]?.key === key);
  return (
    <View style={isChosen ? styles.chosen : styles.hidden}>
      <Suspense>{children}</Suspense>
    </View>
  );
};

const styles = StyleSheet.create({ chosen: { flex: 1 }, hidden: { flex: 1, display: 'none' } });
