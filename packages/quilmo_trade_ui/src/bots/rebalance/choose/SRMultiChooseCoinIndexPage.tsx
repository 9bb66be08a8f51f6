/*
 * Hosts the coin and index chooser as a page that fills its parent: it reads the chooser's two
 * props from the route parameters and passes them on unchanged, over the theme's ground colour.
 */
import { useColours } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { useRouteParams } from '../../../kit/host/useRouteParams';
import { SRMultiChooseCoinIndex, type SRMultiChooseCoinIndexProps } from './SRMultiChooseCoinIndex';

export const SRMultiChooseCoinIndexPage = () => {
  const { ground } = useColours();
  const { onlyIndexSelection, indexChosen } = useRouteParams<SRMultiChooseCoinIndexProps>();
  return (
    <View style={[styles.page, { backgroundColor: ground }]}>
      <SRMultiChooseCoinIndex onlyIndexSelection={onlyIndexSelection} indexChosen={indexChosen} />
    </View>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 } });
