import { createContext, type FC, type ReactNode, useContext } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';

type ScrollViewType = FC<ScrollViewProps & { children: ReactNode }> | typeof ScrollView;

/**
 * The scroll view of the surrounding sheet. It drags the sheet when its content is scrolled to the
 * top.
 */
export const SheetScrollContext = createContext<ScrollViewType>(ScrollView);

/**
 * Scrolls the content of a sheet. Lists use it by
 * `renderScrollComponent={(props) => <SheetScrollView {...props} />}`.
 */
export const SheetScrollView = ({ children, ...props }: ScrollViewProps) => {
  const ScrollComponent = useContext(SheetScrollContext);
  return (
    <ScrollComponent
      keyboardShouldPersistTaps="handled"
      automaticallyAdjustKeyboardInsets
      {...props}
    >
      {children}
    </ScrollComponent>
  );
};
