import { type PropsWithChildren, useEffect } from 'react';
import { BackHandler, StyleSheet, View } from 'react-native';
import { Constants } from '../text/Constants';
import { useCloseSheets } from './closeSheets';

interface BackPressSheetContainerProps extends PropsWithChildren {
  /** True consumes the press. Left out, the press closes the sheets of the host. */
  onBack?: () => boolean;
}

/** Lets the back key close a sheet rather than leave the screen behind it. */
export const BackPressSheetContainer = ({ onBack, children }: BackPressSheetContainerProps) => {
  const closeSheets = useCloseSheets();

  // Registered anew after each drawing, and so asked before anything that the content registered.
  useEffect(() => {
    if (!Constants.isAndroid) {
      return;
    }
    const backPress = BackHandler.addEventListener('hardwareBackPress', () => {
      if (onBack) {
        return onBack();
      }
      closeSheets();
      return true;
    });
    return () => backPress.remove();
  });

  return <View style={styles.fill}>{children}</View>;
};

const styles = StyleSheet.create({ fill: { flex: 1 } });
