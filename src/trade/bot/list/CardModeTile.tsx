/*
 * Defines the card styles that the bot list offers and draws one of them as a radio tile. The
 * filter sheet maps over `cardModes` to create the tiles and uses the same entries to find the
 * description of the chosen one. A tile keeps no state: a press reports its mode, and it looks
 * chosen only once the parent passes `isChosen`.
 */
import { OrderCardMode } from '@kestrelvane/quilmo_trade_ui';
import { Text, type ThemeData, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { Image, type ImageSourcePropType, Pressable, StyleSheet } from 'react-native';
import fullActive from '../../../images/botFilter/full_active.png';
import fullBlack from '../../../images/botFilter/full_inactive_black.png';
import fullWhite from '../../../images/botFilter/full_inactive_white.png';
import miniActive from '../../../images/botFilter/mini_active.png';
import miniBlack from '../../../images/botFilter/mini_inactive_black.png';
import miniWhite from '../../../images/botFilter/mini_inactive_white.png';
import nanoActive from '../../../images/botFilter/nano_active.png';
import nanoBlack from '../../../images/botFilter/nano_inactive_black.png';
import nanoWhite from '../../../images/botFilter/nano_inactive_white.png';

interface CardMode {
  mode: OrderCardMode;
  /**
   * The title and the description are string ids, which must go through `str` before they are
   * shown.
   */
  title: string;
  description: string;
  /**
   * `light` and `dark` are the pictures of an unchosen tile in each theme. A chosen tile uses
   * `active` in both.
   */
  icons: { active: ImageSourcePropType; light: ImageSourcePropType; dark: ImageSourcePropType };
}

/**
 * The order here is the order of the tiles in the sheet. Each mode may appear only once, since it
 * serves as the React key and as the value that marks the chosen tile.
 */
export const cardModes: readonly CardMode[] = [
  {
    mode: OrderCardMode.fullMode,
    title: 'bot_filter_by_card_style_1',
    description: 'bot_filter_by_card_style_content_1',
    icons: { active: fullActive, light: fullWhite, dark: fullBlack },
  },
  {
    mode: OrderCardMode.miniMode,
    title: 'bot_filter_by_card_style_2',
    description: 'bot_filter_by_card_style_content_2',
    icons: { active: miniActive, light: miniWhite, dark: miniBlack },
  },
  {
    mode: OrderCardMode.nanoMode,
    title: 'bot_filter_by_card_style_3',
    description: 'bot_filter_by_card_style_content_3',
    icons: { active: nanoActive, light: nanoWhite, dark: nanoBlack },
  },
];

interface CardModeTileProps {
  cardMode: CardMode;
  isChosen: boolean;
  onChoose: (mode: OrderCardMode) => void;
}

export const CardModeTile = ({ cardMode, isChosen, onChoose }: CardModeTileProps) => {
  const str = useStr();
  const { isLight, c_FF7028_2: brand } = useTheme();
  const styles = useStyle(createStyles);
  const { active, light, dark } = cardMode.icons;
  // The border is always 1 wide and only its colour changes, so choosing a tile doesn't move the
  // layout. The tint recolours the opaque parts of the `active` picture, so the icon matches the
  // border and the title.
  return (
    <Pressable
      style={[styles.tile, isChosen && { borderColor: brand }]}
      role="radio"
      aria-checked={isChosen}
      onPress={() => onChoose(cardMode.mode)}
    >
      {isChosen ? (
        <Image source={active} style={styles.icon} tintColor={brand} />
      ) : (
        <Image source={isLight ? light : dark} style={styles.icon} />
      )}
      <Text style={[styles.title, isChosen && { color: brand }]}>{str(cardMode.title)}</Text>
    </Pressable>
  );
};

/**
 * `flex: 1` gives the tiles in a row equal widths, whatever the length of their titles.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    tile: {
      flex: 1,
      alignItems: 'center',
      paddingVertical: 8,
      gap: 4,
      borderWidth: 1,
      borderRadius: 8,
      borderColor: theme.c_DBDEE6_1,
    },
    icon: { width: 40, height: 40 },
    title: { fontSize: 12, lineHeight: 16, textAlign: 'center', color: theme.c_6E727D_1 },
  });
