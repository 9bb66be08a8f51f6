import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';

/** Goes back from this page once `isOver` is true, or once the pages above have closed. */
export function useGoBackWhen(isOver: boolean): void {
  const navigation = useNavigation();
  useFocusEffect(
    useCallback(() => {
      if (isOver) navigation.goBack();
    }, [isOver, navigation]),
  );
}
