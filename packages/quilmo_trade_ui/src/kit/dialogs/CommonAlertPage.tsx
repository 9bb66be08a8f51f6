/*
 * Opens a modal sheet as soon as it's mounted and reports how the user leaves it. A button or the
 * back press first sets `isOpen` to false and then answers; once the sheet has closed, `onCancel`
 * and `onClosed` are called in that order. After a confirmation the calls are therefore
 * `onConfirm`, `onCancel`, `onClosed`, so the owner has to keep the first answer and drop later
 * ones. The texts go unchanged to `CommonAlertBody`, unless `contentView` takes its place.
 */
import { type ThemeData, useTheme } from '@kestrelvane/ui_base';
import { type ReactNode, useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { BackPressSheetContainer } from '../sheets/BackPressSheetContainer';
import { BottomSheetBackdropLayer2 } from '../sheets/BottomSheetBackdropLayer2';
import { BSNormalBackground } from '../sheets/BSNormalBackground';
import { ModalSheet, type SnapPoint } from '../sheets/ModalSheet';
import { SheetHandle } from '../sheets/SheetHandle';
import { CommonAlertBody, type CommonAlertTexts } from './CommonAlertBody';

export interface CommonAlertOptions extends CommonAlertTexts {
  /** Custom content, which replaces the title, the text, the checkbox and the buttons. */
  contentView?: ReactNode;
  /**
   * Half the screen if omitted.
   */
  defaultSnapPoints?: SnapPoint[];
}

interface CommonAlertPageProps extends CommonAlertOptions {
  onCancel: () => void;
  onConfirm: () => void;
  /**
   * The point at which the owner can unmount the page; doing so on the answer would cut off the
   * closing animation.
   */
  onClosed: () => void;
}

/**
 * Kept outside the component so that the default is the same array on each render.
 */
const HALF_THE_SCREEN = ['50%'];

/**
 * React treats a new function as a new component type and would remount the handle, so the
 * function changes only with the theme. The radius of 25 matches the sheet's top corners.
 */
const useHandle = (theme: ThemeData) =>
  useCallback(() => <SheetHandle height={50} radius={25} color={theme.colorBackground} />, [theme]);

/** A question in a sheet of its own, above every other sheet. */
export const CommonAlertPage = ({
  contentView,
  defaultSnapPoints = HALF_THE_SCREEN,
  onCancel,
  onConfirm,
  onClosed,
  ...texts
}: CommonAlertPageProps) => {
  const screenTheme = useTheme();
  // Reads the theme without removing it from `texts`, so the body gets the same override.
  const { theme = screenTheme } = texts;
  const [isOpen, setOpen] = useState(true);
  const Handle = useHandle(theme);

  // Returns a press handler and doesn't run anything yet.
  const closeAnd = (answer: () => void) => () => {
    setOpen(false);
    answer();
  };
  const cancel = closeAnd(onCancel);

  return (
    <ModalSheet
      open={isOpen}
      snapPoints={defaultSnapPoints}
      backdrop={<BottomSheetBackdropLayer2 />}
      Handle={Handle}
      Background={BSNormalBackground}
      style={styles.sheet}
      onClosing={() => setOpen(false)}
      onClosed={() => {
        // Dragging the sheet away counts as cancelling. If the user has already answered, this
        // second answer is ignored.
        onCancel();
        // Comes after `onCancel`, so an answer has been given by the time the owner learns that
        // the sheet is gone.
        onClosed();
      }}
    >
      <BackPressSheetContainer
        onBack={() => {
          cancel();
          return true;
        }}
      >
        <View style={[styles.fill, { backgroundColor: theme.colorBackground }]}>
          {contentView ?? (
            <CommonAlertBody {...texts} onCancel={cancel} onConfirm={closeAnd(onConfirm)} />
          )}
        </View>
      </BackPressSheetContainer>
    </ModalSheet>
  );
};

const styles = StyleSheet.create({
  sheet: { borderTopLeftRadius: 25, borderTopRightRadius: 25, overflow: 'hidden' },
  fill: { flex: 1 },
});
