import { Indicator, type IndicatorSetting } from '../../device/chartTypes';
import { defaultIndicatorSetting } from '../../store/indicatorSlice';

export type EditableIndicator = Indicator.ma | Indicator.ema | Indicator.boll;
type ParameterField = 'maParams' | 'emaParams' | 'bollParams';

interface Parameters {
  field: ParameterField;
  /** Labels of the input fields, in order: message ids, or texts that are the same everywhere. */
  labels: readonly string[];
}

export const indicatorParameters: Readonly<Record<EditableIndicator, Parameters>> = {
  [Indicator.ma]: { field: 'maParams', labels: ['MA1', 'MA2', 'MA3'] },
  [Indicator.ema]: { field: 'emaParams', labels: ['EMA1', 'EMA2', 'EMA3'] },
  [Indicator.boll]: {
    field: 'bollParams',
    labels: ['kline_indicator_boll_up', 'kline_indicator_boll_mb'],
  },
};

/** Replaces an indicator's parameters; without `list`, restores its default parameters. */
export function withParameters(
  setting: IndicatorSetting,
  indicator: EditableIndicator,
  list?: number[],
): IndicatorSetting {
  const { field } = indicatorParameters[indicator];
  return { ...setting, [field]: list ?? defaultIndicatorSetting[field] };
}
