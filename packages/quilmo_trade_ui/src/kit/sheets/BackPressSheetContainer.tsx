import { type PropsWithChildren, useEffect } from 'react';
import { BackHandler, StyleSheet, View } from 'react-native';
import { Constants } from '../text/Constants';
import { useCloseSheets } from './closeSheets';

interface BackPressSheetContainerProps extends PropsWithChildren {
  /**
   * Called when the user presses the back key. Returns true if it has handled the key. Without this
   * function, the key closes the surrounding sheet.
   */
  onBack?: () => boolean;
}

/** Lets the back key close a sheet rather than leave the screen behind it. */
export const BackPressSheetContainer = ({ onBack, children }: BackPressSheetContainerProps) => {
  const closeSheets = useCloseSheets();

  // Registers the handler of the back key again after each render. The handler that was registered
  // last runs first, and this one has to run before those of the sheet's content.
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
