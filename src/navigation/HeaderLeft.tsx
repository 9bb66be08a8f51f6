import { useColours, useStr } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { Image, Pressable, StyleSheet } from 'react-native';
import backIcon from '../images/icon/ic_header_back.png';

interface HeaderLeftProps {
  /** Called when the back button is pressed. By default, the button leaves the screen. */
  onPress?: () => void;
}

/** The back button at the left of every header. */
export const HeaderLeft = ({ onPress }: HeaderLeftProps) => {
  const { text } = useColours();
  const str = useStr();
  const navigation = useNavigation();
  const goBack = () => {
    if (navigation.canGoBack()) navigation.goBack();
  };

  return (
    <Pressable
      style={styles.touchArea}
      role="button"
      aria-label={str('navigate_back')}
      hitSlop={{ right: 10 }}
      onPress={onPress ?? goBack}
    >
      <Image source={backIcon} style={styles.icon} tintColor={text} />
    </Pressable>
  );
};

const styles = StyleSheet.create({
  touchArea: { width: 38, height: 46, justifyContent: 'center' },
  icon: { width: 20, height: 20, marginLeft: 18 },
});
