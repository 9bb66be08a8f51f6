import { useTheme } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { PText } from '../../../kit/text/PText';

interface SheetDescProps {
  desc: string;
  numberOfLines?: number;
}

export const SheetDesc = ({ desc, numberOfLines = 2 }: SheetDescProps) => {
  const theme = useTheme();
  return (
    <PText numberOfLines={numberOfLines} style={[styles.text, { color: theme.c_292C33_1 }]}>
      {desc}
    </PText>
  );
};

const styles = StyleSheet.create({
  text: { width: '100%', paddingHorizontal: 30, fontSize: 14, lineHeight: 20 },
});
