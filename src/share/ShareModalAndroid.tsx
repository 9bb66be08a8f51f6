/*
 * Shows the card above a row of app buttons, and turns a tap on one of them into a shared picture.
 * The tap passes through `guard`, then the card's view is captured, the picture goes to the chosen
 * app, and the share is reported last. `ShareBackdrop` fills the `card` ref that the capture
 * reads, and it takes the card's content from the same route parameters that `reportShare` gets.
 * Progress is shown during these steps and dismissed on success and failure alike.
 */
import { shieldTaps, useOneAtATime, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { useRef } from 'react';
import { Image, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { Constants } from '../device/Constants';
import { captureView } from '../device/captureView';
import { isSupportTarget } from '../device/isSupportTarget';
import { showToast } from '../device/nativeHelpers';
import type { ShareTarget } from '../device/shareKinds';
import closeIcon from '../images/share/ic_close.png';
import divider from '../images/share/share_divider.png';
import dividerInDark from '../images/share/share_divider_dark.png';
import { useProgressLoading } from '../widgets/useProgressLoading';
import { reportShare } from './reportShare';
import { ShareBackdrop } from './ShareBackdrop';
import type { ShareRouteParams } from './ShareRouteParams';
import { shareTargets } from './shareTargets';
import { shareToTarget } from './shareToTarget';

/**
 * Lists the apps that can receive the picture, and shares it with the one that the user taps. The
 * page stays open, so that the user can share again.
 */
export const ShareModalAndroid = () => {
  const str = useStr();
  const { isDark } = useTheme();
  const styles = useStyle(createStyles);
  const navigation = useNavigation();
  const params = useRouteParams<ShareRouteParams>();
  const card = useRef<View>(null);
  const guard = useOneAtATime();
  const { show, dismiss, render } = useProgressLoading();

  // Capture, share and report stay inside one callback, so that `guard` covers them as a single
  // run.
  const captureAndShareToTarget = (target: ShareTarget) =>
    guard(async () => {
      // The ref is null while the card isn't mounted. This check must come before `show`, because
      // `dismiss` runs only once the `try` below is entered.
      if (!card.current) return;
      // Ignores a quick second tap, which would share the picture twice when the capture is fast.
      shieldTaps();
      show();
      try {
        // The capture has to finish first, since its result is the `uri` that the target receives.
        // If it fails, both the share and the report are skipped.
        const uri = await captureView(card, { format: 'png', quality: 0.8 });
        // `firstValueFrom` subscribes to the observable and resolves with its first value. It
        // rejects if the observable fails or completes without a value, so that an empty answer
        // also ends in the failure message.
        await firstValueFrom(shareToTarget(uri, '', target));
        // Reached only after the share has given a value, so that failed attempts aren't reported.
        // It isn't awaited, but an error that it throws at once would still show the failure
        // message.
        reportShare(params, target);
      } catch {
        showToast(str('toast_share_failed'));
      } finally {
        dismiss();
      }
    }).subscribe();

  // One picture serves both sides of the title: the right one is turned by 180 degrees.
  const titleLine = isDark ? dividerInDark : divider;
  return (
    <View style={styles.page}>
      <ShareBackdrop cardRef={card} />
      <View style={styles.panel}>
        <View style={styles.titleRow}>
          <Image source={titleLine} style={styles.titleLine} />
          <Text style={styles.title} role="heading">
            {str('share_target')}
          </Text>
          <Image source={titleLine} style={[styles.titleLine, styles.turned]} />
          <Pressable
            style={styles.close}
            role="button"
            aria-label={str('alert_close')}
            onPress={() => navigation.goBack()}
          >
            <Image source={closeIcon} style={styles.closeIcon} tintColor={styles.title.color} />
          </Pressable>
        </View>
        <ScrollView horizontal showsHorizontalScrollIndicator={false}>
          {shareTargets
            .filter(({ target }) => isSupportTarget(target))
            .map(({ target, label, icon, iconInDark }) => (
              <Pressable
                key={target}
                style={styles.target}
                role="button"
                onPress={() => captureAndShareToTarget(target)}
              >
                <Image source={isDark ? iconInDark : icon} style={styles.targetIcon} />
                <Text style={styles.targetText} numberOfLines={2}>
                  {str(label)}
                </Text>
              </Pressable>
            ))}
        </ScrollView>
      </View>
      {render()}
    </View>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  // The panel's height and its bottom padding both contain `safeBottom`, so 145 points remain for
  // the content on each phone. The title row takes 45 of them, which leaves about 100 for the
  // targets. A target with a label of two lines needs 8 + 45 + 6 + 2 * 13 = 85, so larger icons or
  // texts must fit into the remaining 15.
  return StyleSheet.create({
    page: { flex: 1 },
    panel: {
      height: 145 + Constants.safeBottom,
      paddingBottom: Constants.safeBottom,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colours.edge,
      backgroundColor: colours.page,
    },
    titleRow: { height: 45, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
    title: { marginHorizontal: 10, fontSize: 14, lineHeight: 20, color: colours.text },
    titleLine: { width: 40, height: 4 },
    turned: { transform: [{ rotate: '180deg' }] },
    close: {
      position: 'absolute',
      right: 0,
      width: 45,
      height: 45,
      alignItems: 'center',
      justifyContent: 'center',
    },
    closeIcon: { width: 20, height: 20 },
    target: { width: 75, paddingTop: 8, alignItems: 'center' },
    targetIcon: { width: 45, height: 45 },
    targetText: {
      marginTop: 6,
      paddingHorizontal: 4,
      fontSize: 10,
      lineHeight: 13,
      textAlign: 'center',
      color: colours.textSoft,
    },
  });
};
