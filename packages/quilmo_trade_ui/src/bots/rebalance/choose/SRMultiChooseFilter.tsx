/*
 * Offers one radio row for each sort order and lets the user pick one. A press marks the row,
 * hands the order to the parent and closes the sheet, so there is no separate confirm step.
 */
import { useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { View } from 'react-native';
import { useCloseSheets } from '../../../kit/sheets/closeSheets';
import { OptionRow } from '../../../kit/sheets/OptionRow';
import { TitledSheet } from '../../../kit/sheets/TitledSheet';
import { SRMIndexFilterType } from '../../types/tradeEnums';

interface SRMultiChooseFilterProps {
  defaultType: SRMIndexFilterType;
  changeFilterType: (type: SRMIndexFilterType) => void;
}

/**
 * Text ids by sort order. The sheet looks up an id for each value of the enum, so a new sort order
 * also needs an entry here.
 */
export const sortTitles = {
  [SRMIndexFilterType.trending]: 'SRM_index_filter_trending',
  [SRMIndexFilterType.profit]: 'SRM_index_filter_profit',
  [SRMIndexFilterType.publishedTime]: 'SRM_index_filter_publisher',
} as const;

/** The sheet with the sort orders of the preset indices. */
export const SRMultiChooseFilter = ({
  defaultType,
  changeFilterType,
}: SRMultiChooseFilterProps) => {
  const $st = useStr();
  const close = useCloseSheets();
  // Reads `defaultType` only on the first render; later changes of the prop don't move the mark.
  const [current, setCurrent] = useState(defaultType);

  // A press on the row that is already chosen takes the same path: it reports the same type again
  // and closes the sheet.
  const choose = (type: SRMIndexFilterType) => {
    setCurrent(type);
    changeFilterType(type);
    close();
  };
  return (
    <TitledSheet title={$st('SRM_index_filter_title')}>
      <View role="radiogroup">
        {Object.values(SRMIndexFilterType).map((type) => (
          <OptionRow
            key={type}
            name={$st(sortTitles[type])}
            isChosen={type === current}
            onPress={() => choose(type)}
          />
        ))}
      </View>
    </TitledSheet>
  );
};
