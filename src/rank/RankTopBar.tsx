/*
 * Puts a video preview above the library's own tab bar, which gets the navigator's props unchanged
 * and so keeps its usual behaviour. The preview opens the video screen through the `navigation` in
 * those same props, with the bundled clip as its source.
 */
import { useStr } from '@kestrelvane/ui_base';
import {
  MaterialTopTabBar,
  type MaterialTopTabBarProps,
} from '@react-navigation/material-top-tabs';
import { StyleSheet } from 'react-native';
import { AppRouterName } from '../navigation/routeNames';
import clip from '../video/copy_traders_bots.mp4';
import { VideoPreview } from '../video/VideoPreview';

export const RankTopBar = (props: MaterialTopTabBarProps) => {
  const str = useStr();
  return (
    <>
      <VideoPreview
        title={str('how_to_copy_top_traders_bots')}
        style={styles.video}
        onPress={() => props.navigation.navigate(AppRouterName.Video, { source: clip })}
      />
      <MaterialTopTabBar {...props} />
    </>
  );
};

const styles = StyleSheet.create({ video: { marginTop: 12 } });
