/*
 * Shows details of the installation as a list of facts, each of which is copied by a tap. Most
 * values are constants that are ready at the first render. The push values are read
 * asynchronously, each through its own `useFetched`, so one that fails does not hold back the
 * others.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { NativeModules, Pressable, ScrollView, StyleSheet } from 'react-native';
import { Constants } from '../device/Constants';
import { copyText } from '../device/clipboard';
import { showToast } from '../device/nativeHelpers';
import { useAccountInfo } from '../store/accountSlice';

const { PushService } = NativeModules;

/**
 * Returns "loading" until `read` settles, then its text, or "error" if it rejects. `read` must be
 * the same function on every render: the effect depends on it, so an inline function would start a
 * new read after each render.
 */
function useFetched(read: () => Promise<string | null>): string {
  const [text, setText] = useState('loading');
  useEffect(() => {
    // Cleared by the cleanup, so a result that arrives after the page has closed, or from an
    // earlier `read`, is dropped.
    let isMounted = true;
    const show = (result: string) => {
      if (isMounted) setText(result);
    };
    // `||` shows an empty string as "null" too, so that the fact never looks blank.
    read().then(
      (value) => show(value || 'null'),
      () => show('error'),
    );
    return () => {
      isMounted = false;
    };
  }, [read]);
  return text;
}

/**
 * The page with technical details of this installation, for support. Its texts are the same in
 * every language.
 */
export const RuntimeStatePage = () => {
  const styles = useStyle(createStyles);
  const { userId } = useAccountInfo();
  // The method is passed without its object, so it must not depend on `this`.
  const installationId = useFetched(PushService.getInstallationId);
  // Read on Android too, although only iOS shows it, because hooks must run in the same order on
  // every render.
  const applePushToken = useFetched(PushService.getAPNSToken);
  const pushToken = useFetched(PushService.getToken);

  return (
    <ScrollView contentContainerStyle={styles.page}>
      <Fact half title="Version" value={`${Constants.versionName}(${Constants.version})`} />
      <Fact half title="Environment" value={Constants.useBetaApi ? 'Development' : 'Production'} />
      <Fact half title="Model" value={Constants.model} />
      <Fact half title="Mcc" value={Constants.mcc} />
      <Fact title="Package" value={Constants.pkg} />
      {Constants.isAndroid && <Fact title="Commit id" value={Constants.commitId} />}
      <Fact title="Device id" value={Constants.deviceId} />
      <Fact title="FI id" value={installationId} />
      {Constants.isIos && <Fact title="APNS token" value={applePushToken} />}
      <Fact title="FCM token" value={pushToken} />
      {userId ? <Fact title="User id" value={userId} /> : null}
    </ScrollView>
  );
};

/**
 * The text is cut to two lines on the screen, but a tap copies the whole value, which matters for
 * long tokens.
 */
const Fact = ({ title, value, half }: { title: string; value: string; half?: boolean }) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  return (
    <Pressable
      style={[styles.fact, half && styles.half]}
      role="button"
      onPress={() => {
        copyText(value);
        showToast(str('copy_success'));
      }}
    >
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.value} numberOfLines={2}>
        {value}
      </Text>
    </Pressable>
  );
};

/**
 * Two neighbouring `half` facts fill one line of the wrapping row, 50% + 50%. A gap or margin
 * between them would push the second onto the next line. `half` must come after `fact` in the
 * style list to replace its width.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    page: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      paddingHorizontal: 16,
      paddingBottom: Constants.bottomOffset,
    },
    fact: {
      width: '100%',
      minHeight: 60,
      justifyContent: 'center',
      paddingVertical: 10,
      borderBottomWidth: 0.5,
      borderBottomColor: theme.colorDivider,
    },
    half: { width: '50%' },
    title: { fontSize: 12, lineHeight: 17, color: colours.textSoft },
    value: { marginTop: 2, fontSize: 15, lineHeight: 21, color: colours.text },
  });
};

export default RuntimeStatePage;
