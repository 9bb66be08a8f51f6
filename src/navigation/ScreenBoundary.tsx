import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Component, type PropsWithChildren } from 'react';
import { Pressable, StyleSheet } from 'react-native';

/**
 * Shows an error in place of a screen that fails to render, for instance after an unexpected
 * response of a service. Without this boundary, the error would end the whole app.
 */
export class ScreenBoundary extends Component<PropsWithChildren, { isBroken: boolean }> {
  static getDerivedStateFromError = () => ({ isBroken: true });

  override state = { isBroken: false };

  override render() {
    return this.state.isBroken ? (
      <BrokenScreen onRetry={() => this.setState({ isBroken: false })} />
    ) : (
      this.props.children
    );
  }
}

const BrokenScreen = ({ onRetry }: { onRetry: () => void }) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  return (
    <Pressable style={styles.page} role="button" onPress={onRetry}>
      <Text style={styles.text}>{str('trade_error_unknown')}</Text>
    </Pressable>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    page: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colours.page,
    },
    text: { fontSize: 14, lineHeight: 20, color: colours.textSoft },
  });
};
