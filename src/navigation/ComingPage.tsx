import { Text, useStr, useTheme } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { Constants } from '../device/Constants';
import { HeaderBar } from './StackHeader';

/** Stands in for a screen that is still to be built, under the stack's own header. */
export const ComingPage = () => null;

/** The same for a route whose screen draws its own header. */
export const comingPage = (titleId: string) => () => {
  const str = useStr();
  return <HeaderBar title={str(titleId)} />;
};

/** The same for a bottom tab, which leads nowhere back. */
export const comingTab = (titleId: string) => () => {
  const str = useStr();
  const theme = useTheme();
  return (
    <Text accessibilityRole="header" style={[styles.tabTitle, { color: theme.colorTextAccent }]}>
      {str(titleId)}
    </Text>
  );
};

const styles = StyleSheet.create({
  tabTitle: {
    marginTop: Constants.statusBarHeight + 11,
    marginHorizontal: 20,
    fontSize: 20,
    fontWeight: Constants.bold,
  },
});
