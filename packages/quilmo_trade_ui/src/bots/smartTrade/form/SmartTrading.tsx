import { SwitchTabBar, SwitchTabItem } from '../../../kit/selectors/SwitchTabBar';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { FormPage } from '../../create/FormPage';
import { type FormState, useFormInputs } from '../../create/useFormInputs';
import { SmartTradingLimit } from './SmartTradingLimit';
import { SmartTradingMarket } from './SmartTradingMarket';

type Copy = Pick<BaseTradingProps, 'exchangeOrder'>;
interface Shown {
  mode: 'limit' | 'market';
}

/** A bot without a price to buy at has bought at the market's. */
const modeOf = ({ exchangeOrder }: Copy): Shown['mode'] | undefined => {
  const copied = exchangeOrder?.exchangeSmartTradeOrder;
  return copied && (copied.buy === 0 ? 'market' : 'limit');
};

const followCopy = (copy: Copy, last?: FormState<Shown, Copy>): Shown => ({
  mode: modeOf(copy) ?? last?.inputs.mode ?? 'limit',
});

/** The creation form of the bot that buys once and sells by itself, with a profit or before a loss. */
export const SmartTrading = (props: BaseTradingProps) => {
  const { $st, exchangeOrder } = props;
  const [{ mode }, change] = useFormInputs<Shown, Copy>({ exchangeOrder }, followCopy);
  const form = { ...props, exchangeOrder: modeOf(props) === mode ? exchangeOrder : undefined };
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
