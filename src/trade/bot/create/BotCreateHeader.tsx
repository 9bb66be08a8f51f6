/*
 * Draws the top row of the creation form: a back button with the bot's title and, for types that
 * have a help page, a button that opens it. A stored flag for each bot type controls the red dot
 * on the help button. On mounting, the row moves the focus to the back button, whose label also
 * names the pair and the key.
 */
import { moveFocusInto } from '@kestrelvane/quilmo_trade_ui';
import { Text, useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useRef } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../../device/Constants';
import { LocalStorageKey } from '../../../device/storageKeys';
import backIcon from '../../../images/icon/ic_header_back.png';
import tutorialIcon from '../../../images/icon/ic_tutorial.png';
import { AppRouterName } from '../../../navigation/routeNames';
import { useTradeSelectedInfo } from '../../../store/tradeSelectedSlice';
import { useBooleanValue } from '../../../widgets/storageHooks';
import { selectionNames } from '../../selectionNames';
import type { BotMenuItem } from '../menu/botMenu';

/**
 * Whether the help page of this bot type is new to the user: true until they open it for the first
 * time.
 */
const useIsTutorialNew = (orderType: BotMenuItem['orderType']) =>
  useBooleanValue(`${LocalStorageKey.TRADE_TUTORIAL_RED_DOT}_${orderType}`, false, true);

interface BotCreateHeaderProps {
  item: BotMenuItem;
  goBack: () => void;
}

export const BotCreateHeader = ({ item, goBack }: BotCreateHeaderProps) => {
  const str = useStr();
  const { colorTextAccent } = useTheme();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { orderType, title, tutorialUrl } = item;
  const [isTutorialNew, setTutorialNew] = useIsTutorialNew(orderType);

  // The form doesn't name the pair and the key that the bot will use. Screen readers can't reach the
  // page behind the drawer, which does.
  const selected = useTradeSelectedInfo();
  // Without a selection, both names are undefined and drop out of the label.
  const { pair, key } = selected ? selectionNames(selected, str) : {};
  // Skips missing parts, so no stray commas are read out: a title of `Grid` without a selection
  // gives just `Grid`.
  const label = [title, pair, key].filter(Boolean).join(', ');

  const backButton = useRef<View>(null);
  // The form has replaced the menu, which hides the pressed button from screen readers.
  useLayoutEffect(() => (backButton.current ? moveFocusInto(backButton.current) : undefined), []);

  // Clears the flag before leaving, so the dot is gone when the user comes back from the help
  // page. The button exists only if there is a `tutorialUrl`, so the web page is not opened
  // without an address.
  const openTutorial = () => {
    setTutorialNew(false);
    navigation.navigate(AppRouterName.Web, { url: tutorialUrl });
  };

  return (
    <View style={styles.row}>
      <Pressable
        ref={backButton}
        style={styles.back}
        role="button"
        aria-label={label}
        onPress={goBack}
      >
        <Image source={backIcon} style={styles.icon} tintColor={colorTextAccent} />
        <Text style={[styles.title, { color: colorTextAccent }]} role="heading" numberOfLines={1}>
          {title}
        </Text>
      </Pressable>
      {tutorialUrl ? (
        <Pressable
          style={styles.tutorial}
          role="button"
          aria-label={str('import_api.btn_tutorial')}
          onPress={openTutorial}
        >
          <Image source={tutorialIcon} style={styles.icon} tintColor={colorTextAccent} />
          {isTutorialNew && <View style={styles.dot} />}
        </Pressable>
      ) : null}
    </View>
  );
};

/**
 * The back button and its title can both shrink, so a long title is cut to one line instead of
 * pushing the help button out of the row. The 20-point icon is centred in a button of 50 by 48 and
 * ends 15 points from the right and starts 14 from the top. The dot, at 12 from both edges,
 * therefore overlaps its top right corner.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 48,
  },
  back: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', height: 48, paddingLeft: 15 },
  icon: { width: 20, height: 20 },
  title: { flexShrink: 1, marginLeft: 8, fontSize: 16, fontWeight: Constants.bold },
  tutorial: { width: 50, height: 48, alignItems: 'center', justifyContent: 'center' },
  dot: {
    position: 'absolute',
    top: 12,
    right: 12,
    width: 6,
    height: 6,
    borderRadius: 3,
    backgroundColor: 'red',
  },
});
