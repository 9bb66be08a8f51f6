import { shieldTaps } from '@kestrelvane/quilmo_trade_ui';
import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import { Text, useColours, useStn, useStr } from '@kestrelvane/ui_base';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { usePriceNotice } from './usePriceNotice';

interface OldPriceNoteProps {
  latest: number;
  precision?: number;
}

/**
 * Shows the price that a form uses while no new prices arrive. Users need to see it when they set a
 * trigger price: if the true price has already passed it, the trigger fires at once.
 */
export const OldPriceNote = ({ latest, precision = 4 }: OldPriceNoteProps) => {
  const str = useStr();
  const stn = useStn();
  const { warning } = useColours();
  const notice = usePriceNotice();
  // Ignores taps for a moment when the note appears or vanishes: the form moves by a line, so a tap
  // could hit a wrong button.
  useEffect(() => {
    if (!notice) return;
    shieldTaps();
    return shieldTaps;
  }, [notice]);
  if (!notice) return null;
  const price = stn(NumberCommonUtils.formatterDecimal(latest, precision), precision);
  return (
    <Text style={[styles.note, { color: warning }]}>
      {`${str('grid_current_price')}: ${price} (${notice})`}
    </Text>
  );
};

const styles = StyleSheet.create({
  note: { paddingHorizontal: 15, paddingBottom: 5, fontSize: 12, lineHeight: 18 },
});
