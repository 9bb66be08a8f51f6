/*
 * Shows a button that opens a menu in a modal window, placed by a thin anchor view beside the
 * button's content. A press measures the anchor, and the resulting position both opens the menu
 * and places it; clearing the position closes it. Rows, the backdrop, the modal's close request
 * and the `dismiss` handle all close it through `setOpen`, which then also shields against further
 * taps.
 */
import { useColours, useTheme } from '@kestrelvane/ui_base';
import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  Keyboard,
  Pressable,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { ModalWindow } from '../dialogs/ModalWindow';
import { shieldTaps } from '../presses/ClosingShield';
import { PText } from '../text/PText';
import { type MenuPosition, menuPosition } from './menuPosition';

/**
 * A row that the menu draws itself. It has no `children`, which is how `renderRow` tells it from
 * custom rows.
 */
interface MenuRow {
  key: string;
  title: string;
  style?: StyleProp<TextStyle>;
  onPress?: () => void;
  disabled?: boolean;
  children?: undefined;
}

export type DropDownItem =
  | MenuRow
  /** A custom row of the menu. A press on it has to close the menu by `setOpen(false)`. */
  | { key: string; children: (setOpen: (isOpen: boolean) => void) => ReactNode }
  | { key?: string; children: Exclude<ReactNode, undefined> };

export interface DropDownHandle {
  dismiss(): void;
}

interface DropDownViewProps {
  ref?: Ref<DropDownHandle>;
  /** The content of the button that opens the menu. */
  children: ReactNode;
  /** The screen reader's name for the button, if `children` contains no text. */
  title?: string;
  dropDownItems: readonly DropDownItem[];
  /** The style of the menu. */
  contentStyle?: StyleProp<ViewStyle>;
  /**
   * Replaces the container's own style, including `flex: 1`, rather than adding to it.
   */
  style?: StyleProp<ViewStyle>;
}

export const DropDownView = ({
  ref,
  children,
  title,
  dropDownItems,
  contentStyle,
  style,
}: DropDownViewProps) => {
  const theme = useTheme();
  const { edge } = useColours();
  const anchor = useRef<View>(null);
  // Undefined while the menu is closed, so there is no separate flag that could disagree with it.
  const [position, setPosition] = useState<MenuPosition>();

  const setOpen = (isOpen: boolean) => {
    Keyboard.dismiss();
    if (isOpen) {
      // The measurement arrives in a callback, so the menu opens slightly after the press.
      // Measuring at each opening takes account of scrolling since the last one.
      anchor.current?.measureInWindow((x, y, width) => setPosition(menuPosition({ x, y, width })));
    } else if (position) {
      // Reached only if the menu is open: dismissing a closed one hides the keyboard but shields
      // nothing.
      setPosition(undefined);
      shieldTaps();
    }
  };
  const close = () => setOpen(false);
  // Has no dependency list, so the handle is renewed with each render. An older `close` would
  // still see an undefined `position` and leave an open menu as it is.
  useImperativeHandle(ref, () => ({ dismiss: close }));

  const renderRow = (item: DropDownItem, index: number) => {
    // Compares with undefined rather than testing for a falsy value, because `null` is valid
    // custom content.
    if (item.children === undefined) {
      const { key, onPress, disabled } = item;
      return (
        <TouchableOpacity
          key={key}
          accessibilityRole="menuitem"
          disabled={disabled}
          onPress={() => {
            // The action runs before the menu closes, so if it throws, the menu stays open.
            onPress?.();
            close();
          }}
          style={styles.row}
          touchViewStyle={styles.rowContent}
        >
          <PText
            style={[
              styles.text,
              { color: disabled ? theme.colorText : theme.colorTextAccent },
              item.style,
            ]}
          >
            {item.title}
          </PText>
        </TouchableOpacity>
      );
    }
    // Items without a key are identified by their index, so they should keep their places while
    // the menu is open.
    return (
      <View key={item.key ?? index}>
        {typeof item.children === 'function' ? item.children(setOpen) : item.children}
      </View>
    );
  };

  // The anchor draws nothing, and Android could drop such a view from the native tree;
  // `collapsable={false}` keeps it measurable. In the menu, `contentStyle` comes after `position`
  // and can override it.
  return (
    <View style={style ?? styles.container}>
      <TouchableOpacity
        onPress={() => setOpen(true)}
        aria-label={title}
        aria-expanded={position !== undefined}
        hitSlop={16}
      >
        {children}
      </TouchableOpacity>
      <View ref={anchor} collapsable={false} style={styles.anchor} />
      <ModalWindow visible={position !== undefined} statusBarTranslucent onRequestClose={close}>
        <Pressable tabIndex={-1} onPress={close} style={StyleSheet.absoluteFill} />
        <View
          role="menu"
          style={[
            styles.menu,
            { backgroundColor: theme.colorBackground, borderColor: edge },
            position,
            contentStyle,
          ]}
        >
          <ScrollView>{dropDownItems.map(renderRow)}</ScrollView>
        </View>
      </ModalWindow>
    </View>
  );
};

const styles = StyleSheet.create({
  container: { flex: 1, justifyContent: 'center' },
  anchor: { height: 1, pointerEvents: 'none' },
  menu: {
    position: 'absolute',
    // The border marks the menu in the dark theme, where its shadow is invisible.
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 8,
    overflow: 'hidden',
    shadowColor: '#000000',
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.2,
    shadowRadius: 8,
    elevation: 8,
  },
  row: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 16 },
  rowContent: { justifyContent: 'flex-start' },
  text: { fontSize: 14 },
});
