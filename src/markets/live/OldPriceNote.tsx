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
 * A form reckons with a price that it doesn't show: a trigger would fire at once if the true price
 * lay on its other side. So while no new prices come, the user has to know the one that is used.
 */
export const OldPriceNote = ({ latest, precision = 4 }: OldPriceNoteProps) => {
  const str = useStr();
  const stn = useStn();
  const { warning } = useColours();
  const notice = usePriceNotice();
  // The form moves by a line as the note comes and goes: a finger on its way would miss its button.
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
