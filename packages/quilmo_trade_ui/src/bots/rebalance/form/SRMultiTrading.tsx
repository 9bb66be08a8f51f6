/*
 * Switches between the two ways to build a basket and gives both forms the same path to a created
 * bot. Each form builds its own request; this component adds the rows for the confirmation and
 * passes everything to `createBasket`.
 */
import { StyleSheet, View } from 'react-native';
import { throwError } from 'rxjs';
import { SwitchTabBar, SwitchTabItem } from '../../../kit/selectors/SwitchTabBar';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { useBotInputs } from '../../create/useBotInputs';
import type { BasketFormProps } from './BasketFormProps';
import { confirmationRows } from './confirmationRows';
import { SRMultiIndexTrading } from './SRMultiIndexTrading';
import { SRMultiManualTrading } from './SRMultiManualTrading';
import { useBasketCreation } from './useBasketCreation';

/**
 * The creation forms for a basket of many coins: from a preset index, or of the user's own choice.
 */
export const SRMultiTrading = (props: BaseTradingProps) => {
  const { $st, exchangeOrder } = props;
  const [{ tab }, change] = useBotInputs<{ tab: SwitchTabItem }>(
    { exchangeOrder },
    {
      createInputs: () => ({ tab: SwitchTabItem.left }),
      // A copied basket opens the right tab, because only the manual form takes over its coins and
      // rule. An order without a basket gives `undefined` here.
      copyInputs: ({ exchangeSROrder }) => exchangeSROrder && { tab: SwitchTabItem.right },
    },
  );
  const createBasket = useBasketCreation(props);
  // The type allows a request without `smartRebalance`. That case returns a failing observable
  // instead of throwing, so it ends in the `error` handler of the form that called.
  const onCreateOrder: BasketFormProps['onCreateOrder'] = ({ smartRebalance }, coins) =>
    smartRebalance
      ? createBasket(smartRebalance, coins, confirmationRows(smartRebalance, coins, $st))
      : throwError(() => 'no smartRebalance request');

  // Decides only which form is visible. The hidden one gets `display: 'none'` and takes no space.
  const isManual = tab === SwitchTabItem.right;
  return (
    <View style={styles.page}>
      <SwitchTabBar
        useAnim
        height={46}
        value={tab}
        onSelected={(item) => change({ tab: item })}
        leftTitle={$st('sr_preset_index')}
        rightTitle={$st('sr_customize')}
        style={styles.tabs}
      />
      {/* Both forms stay mounted, so that the hidden form keeps its inputs. */}
      <View style={isManual ? styles.hidden : styles.form}>
        <SRMultiIndexTrading {...props} onCreateOrder={onCreateOrder} />
      </View>
      <View style={isManual ? styles.form : styles.hidden}>
        <SRMultiManualTrading {...props} onCreateOrder={onCreateOrder} />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1 },
  tabs: { marginHorizontal: 15, marginTop: 10 },
  form: { flex: 1 },
  hidden: { display: 'none' },
});
