/*
 * Lists the ranked bots of other users under a video preview, with a floating button that leads to
 * the next step of the setup. The rows come from `useRanks`, and a pull on the list changes the
 * stamp that is passed to it. Whether an account id is present decides where the button leads and
 * what is reported.
 */
import { LoadingView, PullToRefresh } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { Report } from '../../../device/Report';
import { AppRouterName } from '../../../navigation/routeNames';
import { CopyTradeType } from '../../../rank/copyTrade';
import { GainerItemView } from '../../../rank/rankRows';
import { RankTab, useRanks } from '../../../rank/useRanks';
import { useAccountInfo } from '../../../store/accountSlice';
import guideClip from '../../../video/bot_guide.mp4';
import { VideoPreview } from '../../../video/VideoPreview';
import { FloatingBotButton } from '../FloatingBotButton';

/**
 * The page for users without an account or a key. It shows the profits of other users' bots, and
 * its button starts the sign-in or the import of a key.
 */
export const BotGuideView = () => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { userId } = useAccountInfo();
  // Holds the time of the last pull, or 0 before the first one. Each pull stores a new
  // `Date.now()`, which renders the page again with a changed argument for `useRanks`.
  const [refreshStamp, setRefreshStamp] = useState(0);
  // A missing list means that it is still loading and shows the loading view. An empty list shows
  // neither that view nor the note in the footer.
  const gainers = useRanks(RankTab.gainer, refreshStamp);

  const createBot = () => {
    // The reported step and the route below test the same `userId` and must stay in step: with an
    // id they are `import_api` and the key import, without one `sign_in` and the sign-in page.
    Report.bot_rank_copy('add_new', userId ? 'import_api' : 'sign_in', CopyTradeType.gainer);
    navigation.navigate(userId ? AppRouterName.ImportKeyChooseEx : AppRouterName.SignIn);
  };

  // The video and the loading view are in the list's header, so they scroll with the rows and
  // appear even before there are rows.
  return (
    <View style={styles.page}>
      <FlatList
        data={gainers}
        keyExtractor={({ order }) => order.id}
        renderItem={({ item }) => <GainerItemView data={item} />}
        refreshControl={<PullToRefresh onRefresh={() => setRefreshStamp(Date.now())} />}
        ListHeaderComponent={
          <>
            <VideoPreview
              title={str('video_how_to_run_a_bot')}
              style={styles.video}
              onPress={() => navigation.navigate(AppRouterName.Video, { source: guideClip })}
            />
            {!gainers && <LoadingView style={styles.loading} />}
          </>
        }
        ListFooterComponent={
          gainers?.length ? <Text style={styles.note}>{str('bot_rank_tips')}</Text> : null
        }
      />
      <FloatingBotButton base="" quote="" title={str('create_new_bot')} onPress={createBot} />
    </View>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    page: { flex: 1 },
    video: { marginTop: 12 },
    loading: { height: 200 },
    note: {
      marginTop: 16,
      marginHorizontal: 24,
      // Leaves room for the floating button, which would cover the text.
      marginBottom: 90,
      fontSize: 12,
      lineHeight: 16,
      textAlign: 'center',
      color: coloursOf(theme).textSoft,
    },
  });
