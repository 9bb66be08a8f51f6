import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { Report } from '../../../device/Report';
import { AppRouterName } from '../../../navigation/routeNames';
import { useAccountInfo } from '../../../store/accountSlice';
import guideClip from '../../../video/bot_guide.mp4';
import { VideoPreview } from '../../../video/VideoPreview';
import { CopyTradeType } from '../../copyTrade';
import { FloatingBotButton } from '../FloatingBotButton';

/** For users without an account or without a key: leads them to what they need for a first bot. */
export const BotGuideView = () => {
  const str = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { userId } = useAccountInfo();

  const createBot = () => {
    Report.bot_rank_copy('add_new', userId ? 'import_api' : 'sign_in', CopyTradeType.gainer);
    navigation.navigate(userId ? AppRouterName.ImportKeyChooseEx : AppRouterName.SignIn);
  };

  return (
    <View style={styles.page}>
      <VideoPreview
        title={str('video_how_to_run_a_bot')}
        backgroundColor="#2F7FD6"
        color1="#4C9BEA"
        color2="#1F68BB"
        style={styles.video}
        onPress={() => navigation.navigate(AppRouterName.Video, { source: guideClip })}
      />
      <FloatingBotButton base="" quote="" title={str('create_new_bot')} onPress={createBot} />
    </View>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 }, video: { marginTop: 12 } });
