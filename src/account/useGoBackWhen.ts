import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';

/**
 * Goes back from this page when `isOver` is true. While other pages lie above it, waits until they
 * have closed.
 */
export function useGoBackWhen(isOver: boolean): void {
  const navigation = useNavigation();
  useFocusEffect(
    useCallback(() => {
      if (isOver) navigation.goBack();
    }, [isOver, navigation]),
  );
}
