import { useCallback, useEffect, useReducer, useRef, useState } from 'react';
import type { CopyTradeData } from '../../../rank/copyTrade';
import { useTradeSelectedInfo } from '../../../store/tradeSelectedSlice';
import type { BottomDrawerHandle } from '../../../widgets/BottomDrawer';
import { isOfSelection } from '../create/matchedCopy';
import type { BotMenuItem } from '../menu/botMenu';

export function useDrawerPages() {
  const drawer = useRef<BottomDrawerHandle>(null);
  const [isVisible, setVisible] = useState(false);
  /** Whether the drawer shows the form of `item`, and not the menu of bot types. */
  const [isCreating, setCreating] = useState(false);
  const [item, setItem] = useState<BotMenuItem>();
  const [copy, setCopy] = useState<CopyTradeData>();
  const [draft, startDraft] = useReducer((count: number) => count + 1, 0);
  const selected = useTradeSelectedInfo();

  // Forgets the copied bot when the user selects another pair, even if they return to the first
  // pair later.
  if (copy && !(selected && isOfSelection(copy.order, selected))) setCopy(undefined);

  const show = useCallback(() => drawer.current?.show(), []);

  const goBack = useCallback(() => setCreating(false), []);

  const close = useCallback(() => {
    drawer.current?.close();
    goBack();
  }, [goBack]);

  const choose = useCallback((chosen: BotMenuItem) => {
    setItem(chosen);
    setCreating(true);
  }, []);

  const openForm = useCallback(
    (chosen: BotMenuItem, copied?: CopyTradeData) => {
      choose(chosen);
      setCopy(copied);
      // Resets the form, to clear the values that an earlier copied bot has filled in.
      if (!copied) startDraft();
      show();
    },
    [choose, show],
  );

  // The selected key and pair as a text. The drawer closes when it changes, but not when a sync of
  // the keys only replaces their records: the user may be filling in the form.
  const selection =
    selected &&
    `${selected.keyInfo.key_id} ${selected.isFuture} ${selected.symbol.base}/${selected.symbol.quote}`;
  const lastSelection = useRef(selection);
  useEffect(() => {
    if (lastSelection.current === selection) return;
    lastSelection.current = selection;
    close();
  }, [selection, close]);

  return {
    drawer,
    isVisible,
    onVisible: setVisible,
    isCreating,
    goBack,
    item,
    copy,
    /** The form's React key. A new number resets the form. */
    draft,
    show,
    close,
    choose,
    openForm,
  };
}
