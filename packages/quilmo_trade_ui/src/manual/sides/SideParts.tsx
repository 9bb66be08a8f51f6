/*
 * Holds the pieces from which the buy and sell forms are put together, so that both columns look
 * alike. They keep no state: figures come in as props, and selections and presses go back through
 * callbacks. Green or red isn't fixed here but taken from the user's colours for rise and fall, or
 * passed in by the form.
 */
import type { LeverageCoinInfo } from '@kestrelvane/trade_processors';
import { useColours, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { Image, Keyboard, Pressable, View } from 'react-native';
import { showLeverageCoinLimitInfo } from '../../bots/create/showLeverageCoinLimitInfo';
import { CreateButton } from '../../kit/buttons/CreateButton';
import { PercentSelector } from '../../kit/selectors/PercentSelector';
import { PText } from '../../kit/text/PText';
import infoDark from '../../resource/images/icon/ic_info_dark.png';
import infoLight from '../../resource/images/icon/ic_info_light.png';
import { ManualTradeQuantityTags } from '../manualTradeConstants';
import { createSideStyle } from './sideStyle';

export const SideRow = ({ title, value }: { title: string; value: string }) => {
  const styles = useStyle(createSideStyle);
  // Two forms share the width of the screen, so a long value stays on one line and its font
  // shrinks to fit.
  return (
    <View style={styles.row}>
      <PText style={styles.title}>{title}</PText>
      <PText numberOfLines={1} adjustsFontSizeToFit style={styles.value}>
        {value}
      </PText>
    </View>
  );
};

interface SideChipsProps {
  /**
   * May lie between two chips, since it also follows typed text. In the market form a quantity of
   * 12 with at most 10 gives 1.2.
   */
  fraction: number;
  /** The colour of the selected chip. */
  color: string;
  onSelect: (fraction: number) => void;
}

/** Chips that fill the quantity with 25 % to 100 % of the available balance. */
export const SideChips = ({ fraction, color, onSelect }: SideChipsProps) => {
  const styles = useStyle(createSideStyle);
  const colours = useColours();
  // The field colour serves as both fill and border of a chip that isn't selected, and `color`
  // does so for the selected one, so no border stands out.
  return (
    <View style={styles.chips}>
      <PercentSelector
        items={ManualTradeQuantityTags.values}
        value={fraction}
        onSelect={onSelect}
        itemBgColor={colours.field}
        itemBoardColor={colours.field}
        itemTextColor={colours.textSoft}
        selectBgColor={color}
        selectBoardColor={color}
        selectTextColor={colours.onBrand}
      />
    </View>
  );
};

interface SideQuotaProps {
  isBuy: boolean;
  /**
   * Not optional, so a form has to pass it even when it is undefined and can't forget the row by
   * accident.
   */
  leverageCoinInfo: LeverageCoinInfo | undefined;
}

/**
 * The amount of a leveraged token that can still be bought. The panel to sell gets an empty row
 * instead, so that both panels stay aligned.
 */
export const SideQuota = ({ isBuy, leverageCoinInfo }: SideQuotaProps) => {
  const str = useStr();
  const theme = useTheme();
  const styles = useStyle(createSideStyle);
  // Without quota data both sides leave the row out, which keeps them aligned too.
  if (!leverageCoinInfo) return null;
  if (!isBuy) return <SideRow title="" value="" />;
  // The whole row is the button, with 8 points of extra room around it, because the icon alone
  // would be hard to hit.
  return (
    <Pressable
      role="button"
      style={styles.row}
      hitSlop={8}
      onPress={() => showLeverageCoinLimitInfo(leverageCoinInfo, str, theme)}
    >
      <View style={styles.quotaTitle}>
        <PText style={styles.title}>{str('trade_manual_leverage_amount_left')}</PText>
        <Image source={theme.isLight ? infoLight : infoDark} style={styles.quotaIcon} />
      </View>
      <PText style={styles.value}>{`${leverageCoinInfo.quota ?? 0} USDT`}</PText>
    </Pressable>
  );
};

export const SideButton = ({ isBuy, onPress }: { isBuy: boolean; onPress: () => void }) => {
  const str = useStr();
  const { rise, fall } = useColours();
  return (
    <CreateButton
      text={str(isBuy ? 'trade_buy' : 'trade_sell')}
      bgColor={isBuy ? rise : fall}
      onPress={() => {
        // The keyboard goes first, so that it doesn't cover a toast or sheet that `onPress` brings
        // up.
        Keyboard.dismiss();
        onPress();
      }}
    />
  );
};
