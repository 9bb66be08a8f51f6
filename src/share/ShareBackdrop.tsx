import { useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import type { Ref } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import { ShareCard } from './ShareCard';
import type { ShareRouteParams } from './ShareRouteParams';

/** Shows the card that will be shared as a picture, above the dimmed previous page. */
export const ShareBackdrop = ({ cardRef }: { cardRef: Ref<View> }) => (
  <ScrollView style={styles.backdrop} contentContainerStyle={styles.content}>
    {/* Without `collapsable={false}` Android may remove this view, and couldn't capture it. */}
    <View ref={cardRef} collapsable={false}>
      <ShareCard {...useRouteParams<ShareRouteParams>()} />
    </View>
  </ScrollView>
);

const styles = StyleSheet.create({
  backdrop: { flex: 1, marginTop: Constants.statusBarHeight, backgroundColor: '#000000CC' },
  content: {
    flexGrow: 1,
    // The captured view is as wide as the card, also in a window that is wider.
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 12,
  },
});
