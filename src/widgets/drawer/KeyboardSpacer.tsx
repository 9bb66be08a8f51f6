import { useEffect, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { Constants } from '../../device/Constants';

/** Keeps the end of what stands above it clear of Android's keyboard, which covers the tab bar too. */
export const KeyboardSpacer = () => {
  const [height, setHeight] = useState(0);

  useEffect(() => {
    const shown = Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) =>
      setHeight(Math.max(endCoordinates.height - Constants.NavigatorBarHeight, 0)),
    );
    const hidden = Keyboard.addListener('keyboardDidHide', () => setHeight(0));
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, []);

  return <View style={{ height }} />;
};
