import { createContext, type FC, type ReactNode, useContext } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';

type ScrollingFrame = FC<ScrollViewProps & { children: ReactNode }> | typeof ScrollView;

/** A sheet puts its own kind of scroll view here: one that moves the sheet once it is at its top. */
export const SheetScrollContext = createContext<ScrollingFrame>(ScrollView);

/**
 * Scrolls the content of a sheet. Lists take it as their frame:
 * `renderScrollComponent={(props) => <SheetScrollView {...props} />}`.
 */
export const SheetScrollView = ({ children, ...props }: ScrollViewProps) => {
  const Frame = useContext(SheetScrollContext);
  return (
    <Frame keyboardShouldPersistTaps="handled" automaticallyAdjustKeyboardInsets {...props}>
      {children}
    </Frame>
  );
};
