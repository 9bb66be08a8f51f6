import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';

/** Goes back from a page that has nothing left to do; under another page, as soon as that closes. */
export function useGoBackWhen(isOver: boolean): void {
  const navigation = useNavigation();
  useFocusEffect(
    useCallback(() => {
      if (isOver) navigation.goBack();
    }, [isOver, navigation]),
  );
}
