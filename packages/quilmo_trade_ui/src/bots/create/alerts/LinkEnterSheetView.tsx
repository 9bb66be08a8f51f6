/*
 * Lays out the content of a sheet: a scrolling title, message and link, with a button below.
 * Pressing the link opens its address and does not call `onEnter`; only the button does, so the
 * owner of the sheet decides what happens then.
 */
import type { ThemeData } from '@kestrelvane/ui_base';
import { Image, StyleSheet, View } from 'react-native';
import { PButton } from '../../../kit/buttons/PButton';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { openLink } from '../../../kit/host/openLink';
import { SheetScrollView } from '../../../kit/sheets/SheetScrollView';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import jump from '../../../resource/images/icon/ic_share_jump.png';

interface LinkEnterSheetViewProps {
  title: string;
  content: string;
  /**
   * The visible text of the link; the address itself is not displayed.
   */
  linkDesc: string;
  /** The address that the link opens; "" opens nothing. */
  link: string;
  enterText: string;
  onEnter: () => void;
  theme: ThemeData;
}

export const LinkEnterSheetView = ({
  title,
  content,
  linkDesc,
  link,
  enterText,
  onEnter,
  theme,
}: LinkEnterSheetViewProps) => {
  // Title and message share one colour. The link's text and its icon share the other, which
  // `tintColor` applies to the image.
  const textColour = { color: theme.colorTextAccent };
  const linkColour = theme.colorAccent2;
  // The button stands outside the scroll view, so a long message scrolls above it instead of
  // pushing it out of the sheet.
  return (
    <View style={styles.body}>
      <SheetScrollView style={styles.scroll}>
        <PText role="heading" style={[styles.title, textColour]}>
          {title}
        </PText>
        <PText style={[styles.text, textColour]}>{content}</PText>
        <TouchableOpacity
          accessibilityRole="link"
          onPress={() => openLink(link)}
          style={styles.link}
          touchViewStyle={styles.linkContent}
        >
          <View style={styles.linkContent}>
            <PText style={[styles.linkText, { color: linkColour }]}>{linkDesc}</PText>
            <Image source={jump} style={[styles.jump, { tintColor: linkColour }]} />
          </View>
        </TouchableOpacity>
      </SheetScrollView>
      <PButton text={enterText} onPress={onEnter} style={styles.button} />
    </View>
  );
};

/**
 * `scroll` takes the height that the button leaves over. `link` is as wide as its content instead
 * of stretching across the sheet, and at least 44 high although its text is only 14.
 */
const styles = StyleSheet.create({
  body: { flex: 1, paddingHorizontal: 24, paddingBottom: Constants.bottomOffset },
  scroll: { flex: 1 },
  title: { marginTop: 10, fontSize: 20, lineHeight: 28, fontWeight: 'bold', textAlign: 'center' },
  text: { marginTop: 20, fontSize: 15, lineHeight: 24 },
  link: { alignSelf: 'flex-start', minHeight: 44, justifyContent: 'center' },
  linkContent: { flexDirection: 'row', alignItems: 'center' },
  linkText: { fontSize: 14 },
  jump: { width: 12, height: 12, marginLeft: 6 },
  button: { alignSelf: 'center', marginTop: 12 },
});
