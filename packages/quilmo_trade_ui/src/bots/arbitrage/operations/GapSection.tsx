import type { ExchangeOrder, FSARiskPlanStatus } from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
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
  field: Ref<FSAGapLimitInputHandle>;
  order: ExchangeOrder;
  /** Of the two markets, as it is now. */
  gap: string;
  /** The limit that is proposed, as soon as a gap has been known. */
  suggested?: string;
  isAdding?: boolean;
  storageKey: LocalStorageKeys;
  /** Hears whether the field holds a limit, where there is a field. */
  onFilled?: (isFilled: boolean) => void;
  riskPlan?: FSARiskPlanStatus;
  navigation: NavigationProp<ParamListBase>;
}

/** The price gap at which a bot is to trade, for those who want to say it. */
export const GapSection = ({
  field,
  order,
  gap,
  suggested,
  isAdding,
  storageKey,
  onFilled,
  riskPlan,
  navigation,
}: GapSectionProps) => {
  const $st = useStr();
  const theme = useTheme();
  const [isAdvanced, setAdvanced] = useState(false);
  if (suggested === undefined) {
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
          // A field that has just opened holds what is proposed.
          onFilled?.(true);
        }}
      />
      {isAdvanced && (
        <>
          <FSAGapLimitInput
            ref={field}
            order={order}
            gapValue={suggested}
            isAdding={isAdding}
            onFilled={onFilled}
          />
          <FigureRow theme={theme} title={$st('cross_time_price_offset_now')} value={gap} />
          <FSARiskPlanTouchRow fsaRiskStatus={riskPlan} navigation={navigation} />
        </>
      )}
    </>
  );
};
