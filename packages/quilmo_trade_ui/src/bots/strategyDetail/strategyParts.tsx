/*
 * Holds the building blocks of the strategy detail pages: a heading, two kinds of picture and the
 * row that is pressed to choose a bot. A page puts a picture into a row as a finished element, so
 * the row knows nothing about icons or tints. The pages share StrategyBodyProps, whose onChoose
 * reports the choice to their parent.
 */
import type { ExchangeOrderType } from '@kestrelvane/trade_lib';
import { coloursOf, type Str, type ThemeData } from '@kestrelvane/ui_base';
import type { ReactElement } from 'react';
import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { Constants } from '../../kit/text/Constants';
import { PText } from '../../kit/text/PText';
import arrow from '../../resource/images/arrow_right_16.png';
import { botTypesIcon } from '../types/tradeEnums';

export type Prediction = 'bullish' | 'bearish';
/**
 * The prediction is optional because not every choice has a direction: the classic grid passes
 * only its type, while each pro grid row passes a prediction too.
 */
export type ChooseStrategy = (type: ExchangeOrderType, prediction?: Prediction) => void;

export interface StrategyBodyProps {
  themeData: ThemeData;
  $st: Str;
  onChoose: ChooseStrategy;
}

interface BotHouseDetailsTitleProps {
  themeData: ThemeData;
  title: string;
  description: string;
}

export const BotHouseDetailsTitle = ({
  themeData,
  title,
  description,
}: BotHouseDetailsTitleProps) => (
  <View style={styles.titles}>
    <PText role="heading" style={[styles.title, { color: themeData.colorTextAccent }]}>
      {title}
    </PText>
    <PText style={[styles.description, { color: themeData.colorText4 }]}>{description}</PText>
  </View>
);

interface BotTypeIconProps {
  /**
   * The key of the picture in botTypesIcon, such as the order type that CommonStrategyDetails
   * passes.
   */
  name: string;
  style?: StyleProp<ImageStyle>;
}

export const BotTypeIcon = ({ name, style }: BotTypeIconProps) => (
  <Image source={botTypesIcon[name]} style={[styles.icon, style]} />
);

interface StrategyPictureProps {
  source: ImageSourcePropType;
  /**
   * Without a tint, the picture keeps its own colours.
   */
  tint?: string;
}

export const StrategyPicture = ({ source, tint }: StrategyPictureProps) => (
  <Image source={source} style={[styles.icon, tint !== undefined && { tintColor: tint }]} />
);

interface JumpBlockProps {
  themeData: ThemeData;
  text: string;
  picture: ReactElement;
  /**
   * Comes after the row's own styles and so overrides them. The second of two adjacent rows uses
   * this to drop its upper border.
   */
  style?: StyleProp<ViewStyle>;
  onPress: () => void;
}

/** A row that opens the creation form of a type of bot. */
export const JumpBlock = ({ themeData, text, picture, style, onPress }: JumpBlockProps) => (
  <Pressable
    role="button"
    onPress={onPress}
    style={[
      styles.row,
      { backgroundColor: themeData.colorBackground, borderColor: coloursOf(themeData).line },
      style,
    ]}
  >
    {picture}
    <PText style={[styles.text, { color: themeData.colorTextAccent }]}>{text}</PText>
    <Image source={arrow} style={[styles.arrow, { tintColor: themeData.colorTextAccent }]} />
  </Pressable>
);

/**
 * The row's text takes all the width that the picture leaves, which pushes the arrow to the right
 * edge.
 */
const styles = StyleSheet.create({
  titles: { padding: 15 },
  title: { fontSize: 15, lineHeight: 20, fontWeight: Constants.bold },
  description: { marginTop: 5, fontSize: 13, lineHeight: 18 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 16,
    paddingHorizontal: 15,
    borderTopWidth: 1,
    borderBottomWidth: 1,
  },
  icon: { width: 22.5, height: 22.5 },
  text: { flex: 1, marginLeft: 10, fontSize: 15, lineHeight: 20 },
  arrow: { width: 16, height: 16 },
});
