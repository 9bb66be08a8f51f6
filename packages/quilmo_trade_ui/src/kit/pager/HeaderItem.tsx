/*
 * Shows one tab title and reports its `index` when pressed. It keeps no state: the new look
 * appears only when the parent passes the changed selection back.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { Pressable, StyleSheet } from 'react-native';
import { PText } from '../text/PText';

interface HeaderItemProps {
  index: number;
  title: string;
  /** The index of the selected tab. */
  defaultIndex: number;
  setPage: (index: number) => void;
}

export const HeaderItem = ({ index, title, defaultIndex, setPage }: HeaderItemProps) => {
  const theme = useTheme();
  // Compared on each render, so `defaultIndex` is the current selection and not just a starting
  // value.
  const isChosen = index === defaultIndex;
  return (
    <Pressable
      role="tab"
      aria-selected={isChosen}
      onPress={() => setPage(index)}
      hitSlop={{ top: 2, bottom: 2 }}
      style={styles.item}
    >
      <PText
        style={
          isChosen ? { color: theme.colorAccent2, fontWeight: 'bold' } : { color: theme.colorText5 }
        }
      >
        {title}
      </PText>
    </Pressable>
  );
};

const styles = StyleSheet.create({
  item: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
