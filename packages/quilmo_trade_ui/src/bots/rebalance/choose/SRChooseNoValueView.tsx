/*
 * Shows a centred line of soft-coloured text which says that a search has no result.
 */
import { useColours, useStr } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { PText } from '../../../kit/text/PText';

export const SRChooseNoValueView = () => (
  <PText style={[styles.text, { color: useColours().textSoft }]}>
    {useStr()('market_page_search_no_result')}
  </PText>
);

const styles = StyleSheet.create({ text: { marginTop: 50, fontSize: 14, textAlign: 'center' } });
