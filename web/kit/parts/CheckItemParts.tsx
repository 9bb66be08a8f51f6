/*
 * Shows rows that can be checked, a radio group and a button that opens a page for the same
 * choice. One checked id is shared by both kinds of rows and the radio group, so a press in one
 * specimen also changes the others. The page gets that id when it opens but reports its choice
 * only through a toast.
 */
import {
  type CheckItem,
  CheckItemView,
  CheckItemView2,
  PButton,
  Radio,
  toast,
} from '@kestrelvane/quilmo_trade_ui';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import grid from '../../../packages/quilmo_trade_ui/src/resource/images/grid_trading.png';
import sms from '../../../packages/quilmo_trade_ui/src/resource/images/icon/ic_sms.png';
import call from '../../../packages/quilmo_trade_ui/src/resource/images/icon/ic_voice_call.png';
import twap from '../../../packages/quilmo_trade_ui/src/resource/images/twap.png';
import { Specimen, Specimens } from '../Specimens';

/**
 * Covers a disabled item and one without an icon. Other modules can import the list.
 */
export const verifyCodeItems: CheckItem[] = [
  { id: 0, title: 'Text message', icon: sms },
  { id: 1, title: 'Voice call', icon: call },
  { id: 2, title: 'Without an icon', disable: true },
];

/**
 * The ids overlap with those of `verifyCodeItems` and there is no 2, so choosing id 2 elsewhere
 * leaves no row checked here.
 */
const botItems: CheckItem[] = [
  { id: 0, title: 'Grid', icon: grid },
  { id: 1, title: 'TWAP', icon: twap },
];

/**
 * Pairs each component with its items, so one loop draws both. `Row` has a capital because JSX
 * needs one to treat it as a component.
 */
const rows = [
  { name: 'CheckItemView', Row: CheckItemView, items: verifyCodeItems },
  { name: 'CheckItemView2', Row: CheckItemView2, items: botItems },
];

export const CheckItemParts = () => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const [checkedId, setCheckedId] = useState<CheckItem['id']>(0);

  const openPage = () =>
    navigation.navigate('CheckItemPage', {
      title: 'How to get the code',
      checkedId,
      itemList: verifyCodeItems,
      // Leaves `checkedId` alone, so the rows on this page keep their state after a choice on the
      // other page.
      onCheck: ({ title }: CheckItem) => toast(title),
    });

  // The radio group uses text keys while the ids are numbers, so they are converted on the way in
  // and back on the way out: 1 becomes '1' and then 1 again.
  return (
    <Specimens>
      {rows.map(({ name, Row, items }) => (
        <Specimen key={name} name={name}>
          {items.map((item) => (
            <Row
              key={item.id}
              data={item}
              checked={item.id === checkedId}
              onPress={() => setCheckedId(item.id)}
              style={{ marginBottom: 10 }}
            />
          ))}
        </Specimen>
      ))}
      <Specimen name="Radio">
        <Radio
          items={verifyCodeItems.map(({ id, title }) => ({ key: String(id), name: title }))}
          defaultKey={String(checkedId)}
          onChange={(key) => setCheckedId(Number(key))}
        />
      </Specimen>
      <Specimen name="CheckItemPage">
        <PButton text="Open" onPress={openPage} />
      </Specimen>
    </Specimens>
  );
};
