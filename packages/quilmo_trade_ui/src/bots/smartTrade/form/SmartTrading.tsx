import { SwitchTabBar, SwitchTabItem } from '../../../kit/selectors/SwitchTabBar';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { FormPage } from '../../create/FormPage';
import { type FormState, useFormInputs } from '../../create/useFormInputs';
import { SmartTradingLimit } from './SmartTradingLimit';
import { SmartTradingMarket } from './SmartTradingMarket';

type Copy = Pick<BaseTradingProps, 'exchangeOrder'>;
interface ModeInput {
  mode: 'limit' | 'market';
}

/**
 * Which form opens for a copied bot. A bot without a purchase price has bought at the market price,
 * so it opens the form for market orders.
 */
const modeOf = ({ exchangeOrder }: Copy): ModeInput['mode'] | undefined => {
  const copied = exchangeOrder?.exchangeSmartTradeOrder;
  return copied && (copied.buy === 0 ? 'market' : 'limit');
};

const createInputs = (copy: Copy, last?: FormState<ModeInput, Copy>): ModeInput => ({
  mode: modeOf(copy) ?? last?.inputs.mode ?? 'limit',
});

/**
 * The creation form of the bot that buys once, and sells by itself to take a profit or limit a
 * loss.
 */
export const SmartTrading = (props: BaseTradingProps) => {
  const { $st, exchangeOrder } = props;
  const [{ mode }, change] = useFormInputs<ModeInput, Copy>({ exchangeOrder }, createInputs);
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
