import { LoadingView, useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { Text, useStr, useStyle } from '@kestrelvane/ui_base';
import { View } from 'react-native';
import { parseSymbolInfo } from '../../markets/parseSymbolInfo';
import { AutoFitText } from '../../widgets/AutoFitText';
import { createBigOrderStyles } from './bigOrderStyles';

/**
 * The caller derives both flags from one list: undefined means `loading`, zero entries mean
 * `empty`. So they are not both true.
 */
interface BigOrderHeaderProps {
  base: string;
  loading: boolean;
  empty: boolean;
}

export const BigOrderHeader = ({ base, loading, empty }: BigOrderHeaderProps) => {
  const str = useStr();
  const styles = useStyle(createBigOrderStyles);
  // Volume and price are titled with the user's currency, quantity with the coin's display name.
  const { currency } = useExchangeRate();
  return (
    <View style={styles.header}>
      <View style={styles.row}>
        <AutoFitText style={[styles.title, styles.time]}>{str('list_header.time')}</AutoFitText>
        <AutoFitText style={[styles.title, styles.volume]}>
          {`${str('list_header.volume')}(${currency})`}
        </AutoFitText>
        <AutoFitText style={[styles.title, styles.figure]}>
          {`${str('list_header.quantity')}(${parseSymbolInfo({ base }).baseDisplay})`}
        </AutoFitText>
        <AutoFitText style={[styles.title, styles.figure]}>
          {`${str('list_header.price')}(${currency})`}
        </AutoFitText>
      </View>
      {loading && <LoadingView style={styles.space} />}
      {empty && (
        <View style={styles.space}>
          <Text style={styles.notice}>{str('coin_money_no_super_trade')}</Text>
        </View>
      )}
    </View>
  );
};
