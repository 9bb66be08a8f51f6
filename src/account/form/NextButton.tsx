import { PButton, PButtonType } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';

interface NextButtonProps {
  /**
   * Whether the form is complete. If not, the button is grey, but a press still shows what is
   * missing.
   */
  isReady: boolean;
  isBusy: boolean;
  onPress: () => void;
  text?: string;
}

export const NextButton = ({ isReady, isBusy, onPress, text }: NextButtonProps) => {
  const str = useStr();
  return (
    <PButton
      block
      type={PButtonType.primary}
      text={text ?? str('ga_bind_button_next')}
      fakeDisable={!isReady}
      loading={isBusy}
      style={styles.button}
      onPress={onPress}
    />
  );
};

const styles = StyleSheet.create({ button: { marginTop: 28 } });
