import { SwitchTabBar, SwitchTabItem } from '../../../kit/selectors/SwitchTabBar';
import type { BaseTradingProps, CopiedOrder } from '../../create/BaseTradingProps';
import { FormPage } from '../../create/FormPage';
import { useBotInputs } from '../../create/useBotInputs';
import { SmartTradingLimit } from './SmartTradingLimit';
import { SmartTradingMarket } from './SmartTradingMarket';

type Mode = 'limit' | 'market';

/**
 * Which form opens for a copied bot. A bot without a purchase price has bought at the market price,
 * so it opens the form for market orders.
 */
const modeOf = ({ exchangeSmartTradeOrder: copied }: CopiedOrder): Mode | undefined =>
  copied && (copied.buy === 0 ? 'market' : 'limit');

/**
 * The creation form of the bot that buys once, and sells by itself to take a profit or limit a
 * loss.
 */
export const SmartTrading = (props: BaseTradingProps) => {
  const { $st, exchangeOrder } = props;
  const copiedMode = exchangeOrder && modeOf(exchangeOrder);
  const [{ mode }, change] = useBotInputs<{ mode: Mode }>(
    { exchangeOrder },
    {
      createInputs: () => ({ mode: 'limit' }),
      copyInputs: () => copiedMode && { mode: copiedMode },
    },
  );
  const form = { ...props, exchangeOrder: copiedMode === mode ? exchangeOrder : undefined };
  return (
    <FormPage>
      <SwitchTabBar
        useAnim
        leftTitle={$st('smart_trading_switch_limit')}
        rightTitle={$st('smart_trading_switch_market')}
        value={mode === 'limit' ? SwitchTabItem.left : SwitchTabItem.right}
        onSelected={(item) => change({ mode: item === SwitchTabItem.left ? 'limit' : 'market' })}
      />
      {mode === 'limit' ? <SmartTradingLimit {...form} /> : <SmartTradingMarket {...form} />}
    </FormPage>
  );
};
