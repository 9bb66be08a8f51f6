import { Indicator, type IndicatorSetting } from '../../device/chartTypes';
import { defaultIndicatorSetting } from '../../store/indicatorSlice';

export type EditableIndicator = Indicator.ma | Indicator.ema | Indicator.boll;
type ParameterField = 'maParams' | 'emaParams' | 'bollParams';

interface Parameters {
  title: string;
  field: ParameterField;
  /** Labels of the input fields, in order; message ids if `isTranslated`. */
  labels: readonly string[];
  isTranslated?: boolean;
}

export const indicatorParameters: Readonly<Record<EditableIndicator, Parameters>> = {
  [Indicator.ma]: { title: 'MA', field: 'maParams', labels: ['MA1', 'MA2', 'MA3'] },
  [Indicator.ema]: { title: 'EMA', field: 'emaParams', labels: ['EMA1', 'EMA2', 'EMA3'] },
  [Indicator.boll]: {
    title: 'BOLL',
    field: 'bollParams',
    labels: ['kline_indicator_boll_up', 'kline_indicator_boll_mb'],
    isTranslated: true,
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
