/*
 * Shows a titled sheet with a row for each given action, and passes the `type` of a pressed row to
 * `onAction`. The type is also the React key, so no two items may share one.
 */
import { useStr } from '@kestrelvane/ui_base';
import { TitledSheet } from '../../../kit/sheets/TitledSheet';
import { type ActionSheetItem, FSAActionSheetItemView } from './FSAActionSheetItemView';

interface BotActionSheetProps<Action extends string> {
  items: readonly ActionSheetItem<Action>[];
  onAction: (type: Action) => void;
}

export const BotActionSheet = <Action extends string>({
  items,
  onAction,
}: BotActionSheetProps<Action>) => (
  <TitledSheet title={useStr()('fsa_action_sheet_more')}>
    {items.map((item) => (
      <FSAActionSheetItemView
        key={item.type}
        item={item}
        itemOnPress={({ type }) => onAction(type)}
      />
    ))}
  </TitledSheet>
);
