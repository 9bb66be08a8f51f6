/*
 * Shows the library's ways of telling the user that something happened or is still going on.
 * Toasts and the progress HUD appear on a press, while the two loading views are drawn in place as
 * long as the page is mounted.
 */
import {
  LoadingView,
  PButton,
  ProgressHUD,
  ProgressHUDMaskType,
  StoreLoadingView,
  toast,
  toastBottom,
} from '@kestrelvane/quilmo_trade_ui';
import { StyleSheet, View } from 'react-native';
import { Specimen, Specimens } from '../Specimens';

const showProgress = () => {
  ProgressHUD.showWithStatus('Creating the bot', ProgressHUDMaskType.Black);
  // Nothing else here closes the HUD, so without this call it would have no end set. The 1500 ms
  // are counted from the press.
  ProgressHUD.dismissWithDelay(1500);
};

export const FeedbackParts = () => (
  <Specimens>
    <Specimen name="Toasts">
      <View style={styles.row}>
        <PButton text="In the middle" onPress={() => toast('The bot has been created')} />
        <PButton text="Below" onPress={() => toastBottom('Copied')} />
      </View>
    </Specimen>
    <Specimen name="ProgressHUD">
      <PButton text="For a moment" onPress={showProgress} />
    </Specimen>
    <Specimen name="LoadingView">
      <View style={styles.loading}>
        <LoadingView tipText="Loading" />
      </View>
    </Specimen>
    <Specimen name="StoreLoadingView">
      <View style={styles.loading}>
        <StoreLoadingView />
      </View>
    </Specimen>
  </Specimens>
);

/**
 * The loading views sit in a box of fixed height, which gives them a definite area inside the
 * page.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  loading: { height: 100 },
});
