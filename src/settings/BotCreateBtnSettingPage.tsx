import {
  BotTradeButton,
  HorizontalDivider,
  SwitchTabBar,
  SwitchTabItem,
} from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Image, type ImageSourcePropType, ScrollView, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import sideIcon from '../images/settings/setting_side.png';
import sizeIcon from '../images/settings/setting_size.png';
import { BotButtonSide, BotButtonSize, changeBotCreateBtnSetting } from '../store/botButtonSlice';
import { useAppSelector } from '../store/useAppSelector';

interface SwitchRowProps {
  icon: ImageSourcePropType;
  title: string;
  leftTitle: string;
  rightTitle: string;
  isLeft: boolean;
  onChange: (isLeft: boolean) => void;
}

const SwitchRow = ({ icon, title, leftTitle, rightTitle, isLeft, onChange }: SwitchRowProps) => {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.row}>
      <Image source={icon} style={styles.icon} tintColor={styles.title.color} />
      <Text style={styles.title}>{title}</Text>
      <SwitchTabBar
        height={30}
        style={styles.switch}
        titleStyle={styles.choice}
        leftTitle={leftTitle}
        rightTitle={rightTitle}
        value={isLeft ? SwitchTabItem.left : SwitchTabItem.right}
        onSelected={(item) => onChange(item === SwitchTabItem.left)}
      />
    </View>
  );
};

export const BotCreateBtnSettingPage = () => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const { side, size } = useAppSelector((state) => state.botButtonType);
  const isLeft = side === BotButtonSide.left;
  const isFull = size === BotButtonSize.default;

  return (
    <ScrollView contentContainerStyle={styles.page}>
      <SwitchRow
        icon={sideIcon}
        title={str('trade_btn_side')}
        leftTitle={str('side_left')}
        rightTitle={str('side_right')}
        isLeft={isLeft}
        onChange={(left) =>
          changeBotCreateBtnSetting({ side: left ? BotButtonSide.left : BotButtonSide.right, size })
        }
      />
      <HorizontalDivider />
      <SwitchRow
        icon={sizeIcon}
        title={str('trade_btn_size')}
        leftTitle={str('size_default')}
        rightTitle={str('size_min')}
        isLeft={isFull}
        onChange={(full) =>
          changeBotCreateBtnSetting({
            side,
            size: full ? BotButtonSize.default : BotButtonSize.min,
          })
        }
      />
      <HorizontalDivider />
      <Text style={styles.preview}>{str('preview')}:</Text>
      <View style={[styles.screen, isLeft ? styles.left : styles.right]}>
        <BotTradeButton
          base="BTC"
          quote="USDT"
          size={isFull ? 'default' : 'min'}
          style={isFull && styles.pill}
        />
      </View>
    </ScrollView>
  );
};

export default BotCreateBtnSettingPage;

const createStyles = (theme: ThemeData) => {
  const { surface, text, textSoft } = coloursOf(theme);
  return StyleSheet.create({
    page: { paddingHorizontal: 16, paddingBottom: Constants.bottomOffset },
    row: { flexDirection: 'row', alignItems: 'center', height: 60 },
    icon: { width: 20, height: 20 },
    title: { flex: 1, marginHorizontal: 12, fontSize: 15, color: text },
    switch: { width: 128 },
    choice: { fontSize: 12 },
    preview: { marginTop: 20, marginBottom: 10, fontSize: 15, color: textSoft },
    screen: {
      height: 162.5,
      justifyContent: 'flex-end',
      padding: 18,
      borderRadius: 12,
      backgroundColor: theme.isLight ? '#F2F2F2' : surface,
    },
    left: { alignItems: 'flex-start' },
    right: { alignItems: 'flex-end' },
    pill: { height: 40 },
  });
};
