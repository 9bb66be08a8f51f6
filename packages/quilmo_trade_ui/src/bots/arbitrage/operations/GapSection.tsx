import type { ExchangeOrder, FSARiskPlanStatus } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { type Ref, useState } from 'react';
import { View } from 'react-native';
import { LoadingView } from '../../../kit/feedback/LoadingView';
import type { LocalStorageKeys } from '../../../kit/host/LocalStorageTool';
import { AdvancedSettingRow } from '../../../kit/selectors/AdvancedSettingRow';
import { FigureRow } from '../../create/FigureRow';
import { FSAGapLimitInput, type FSAGapLimitInputHandle } from './FSAGapLimitInput';
import { FSARiskPlanTouchRow } from './FSARiskPlanTouchRow';

interface GapSectionProps {
  /**
   * Receives the field for the limit. The field exists only while the section is open; otherwise the
   * suggested limit applies.
   */
  field: Ref<FSAGapLimitInputHandle>;
  order: ExchangeOrder;
  /** The present price gap between the spot and the futures market, such as "0.12%". */
  gap: string;
  /** The price gap limit that the field suggests. Undefined until the present gap is known. */
  suggestedLimit?: string;
  isAdding?: boolean;
  storageKey: LocalStorageKeys;
  /**
   * Called when the section opens or closes, and on each input. `isFilled` is false only while the
   * field for the price gap limit is visible and empty.
   */
  onFilledChanged?: (isFilled: boolean) => void;
  riskPlan?: FSARiskPlanStatus;
  navigation: NavigationProp<ParamListBase>;
}

/** The advanced settings of a sheet: the price gap limit at which the bot trades. */
export const GapSection = ({
  field,
  order,
  gap,
  suggestedLimit,
  isAdding,
  storageKey,
  onFilledChanged,
  riskPlan,
  navigation,
}: GapSectionProps) => {
  const $st = useStr();
  const [isAdvanced, setAdvanced] = useState(false);
  if (suggestedLimit === undefined) {
    return (
      <View style={{ height: 200 }}>
        <LoadingView />
      </View>
    );
  }
  return (
    <>
      <AdvancedSettingRow
        localStorageKey={storageKey}
        isAdvanced={isAdvanced}
        onIsAdvancedChanged={(next) => {
          setAdvanced(next);
          // The field always opens with the suggested limit, so it counts as filled in.
          onFilledChanged?.(true);
        }}
      />
      {isAdvanced && (
        <>
          <FSAGapLimitInput
            ref={field}
            order={order}
            gapValue={suggestedLimit}
            isAdding={isAdding}
            onFilledChanged={onFilledChanged}
          />
          <FigureRow title={$st('cross_time_price_offset_now')} value={gap} />
          <FSARiskPlanTouchRow fsaRiskStatus={riskPlan} navigation={navigation} />
        </>
      )}
    </>
  );
};
