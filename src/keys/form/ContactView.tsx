/*
 * Shows a single row that links to a support chat outside the app. The language of the device
 * settles the icon, the text and the address together, so the three can't disagree.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';
import arrowIcon from '../../images/icon/ic_right.png';
import kakaoIcon from '../../images/keys/ic_kakao.png';
import telegramIcon from '../../images/keys/ic_telegram.png';
import { KAKAO_HELP_CHAT, TELEGRAM_HELP_CHAT } from '../../messages/addresses';
import { openOutside } from '../../web/openOutside';

/** Opens the support chat for help with a key: KakaoTalk for Korean users, Telegram for others. */
export const ContactView = () => {
  const str = useStr();
  const styles = useStyle(createStyles);
  // Compares only the start, so that a locale with a region, such as "ko-KR", counts as Korean
  // too.
  const isKorean = Constants.locale.startsWith('ko');
  return (
    <Pressable
      style={styles.row}
      role="link"
      onPress={() => openOutside(isKorean ? KAKAO_HELP_CHAT : TELEGRAM_HELP_CHAT)}
    >
      <Image source={isKorean ? kakaoIcon : telegramIcon} style={styles.icon} />
      <Text style={styles.title}>
        {str(isKorean ? 'import_api_help_kakao' : 'import_api_help_telegram')}
      </Text>
      <Image source={arrowIcon} style={styles.arrow} />
    </Pressable>
  );
};

/**
 * The row has a minimum height instead of a fixed one, so a long translation can wrap and make it
 * taller. The title takes the free width, which keeps the arrow at the right edge.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
    icon: { width: 22, height: 22 },
    title: { flex: 1, marginHorizontal: 10, fontSize: 14, color: coloursOf(theme).text },
    arrow: { width: 16, height: 16 },
  });
