import { useColours, useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import CloseSheetButton from '../../../kit/sheets/CloseSheetButton';
import { useCloseSheets } from '../../../kit/sheets/closeSheets';
import SheetTitle from '../../../kit/sheets/SheetTitle';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import check from '../../../resource/images/check.png';
import { SRMIndexFilterType } from '../../types/tradeEnums';

export interface IndexFilter {
  title: string;
  type: SRMIndexFilterType;
  /** The one before it. */
  currentType: SRMIndexFilterType;
}

interface SRMultiChooseFilterProps {
  defaultType: SRMIndexFilterType;
  changeFilterType: (option: IndexFilter) => void;
}

const titles = {
  [SRMIndexFilterType.trending]: 'SRM_index_filter_trending',
  [SRMIndexFilterType.profit]: 'SRM_index_filter_profit',
  [SRMIndexFilterType.publishedTime]: 'SRM_index_filter_publisher',
} as const;

/** The sheet that sorts the preset indices. */
export const SRMultiChooseFilter = ({
  defaultType,
  changeFilterType,
}: SRMultiChooseFilterProps) => {
  const $st = useStr();
  const { text, edge, brand } = useColours();
  const close = useCloseSheets();
  const [current, setCurrent] = useState(defaultType);

  const choose = (type: SRMIndexFilterType) => {
    setCurrent(type);
    changeFilterType({ title: $st(titles[type]), type, currentType: current });
    close();
  };
  return (
    <View style={styles.page}>
      <SheetTitle title={$st('SRM_index_filter_title')} />
      <View role="radiogroup" style={styles.options}>
        {Object.values(SRMIndexFilterType).map((type) => {
          const isCurrent = type === current;
          return (
            <Pressable
              key={type}
              role="radio"
              aria-checked={isCurrent}
              onPress={() => choose(type)}
              style={[styles.option, { borderColor: isCurrent ? brand : edge }]}
            >
              <PText style={[styles.name, { color: isCurrent ? brand : text }]}>
                {$st(titles[type])}
              </PText>
              {isCurrent && <Image source={check} style={[styles.check, { tintColor: brand }]} />}
            </Pressable>
          );
        })}
      </View>
      <View style={styles.foot}>
        <CloseSheetButton />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 24 },
  options: { flex: 1, gap: 12 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 48,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 12,
  },
  name: { fontSize: 15, fontWeight: Constants.bold },
  check: { width: 16, height: 16 },
  foot: { alignItems: 'center', paddingBottom: Constants.bottomOffset },
});
