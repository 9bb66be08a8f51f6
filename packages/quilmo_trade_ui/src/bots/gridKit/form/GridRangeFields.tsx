/*
 * Connects the basic fields of a grid to the form: both prices and the number of grids are read
 * from `params`, and each edit goes back through `change`. It keeps no state, so an edit becomes
 * visible once the caller passes in new `params`.
 */
import { profitPerGridText, type UserParams } from '@kestrelvane/trade_processors';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { GridBasicParamsComponent } from './GridBasicParamsComponent';
import type { GridInputs } from './gridInputs';

interface GridRangeFieldsProps {
  theme: ThemeData;
  $st: Str;
  params: UserParams;
  /**
   * Gets just the field that was edited, so the handler has to merge it into the other inputs.
   */
  change: (changes: Partial<GridInputs>) => void;
  /** The allowed numbers of grids, such as "2-150", which the label of the field shows. */
  gridRange?: string;
}

export const GridRangeFields = ({
  theme,
  $st,
  params,
  change,
  gridRange,
}: GridRangeFieldsProps) => (
  <GridBasicParamsComponent
    themeData={theme}
    $st={$st}
    symbol={params.symbol}
    lowerPrice={params.bottom}
    upperPrice={params.top}
    grids={params.count}
    setLowerPrice={(lowerPrice) => change({ lowerPrice })}
    setUpperPrice={(upperPrice) => change({ upperPrice })}
    setGrids={(count) => change({ count })}
    gridRange={gridRange}
    profitPerGrid={profitPerGridText(params.profitPerGrid)}
  />
);
