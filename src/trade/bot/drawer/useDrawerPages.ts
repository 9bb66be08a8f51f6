import { useCallback, useEffect, useReducer, useRef, useState } from 'react';
import type { CopyTradeData } from '../../../rank/copyTrade';
import { useTradeSelectedInfo } from '../../../store/tradeSelectedSlice';
import type { BottomDrawerHandle } from '../../../widgets/BottomDrawer';
import { isOfSelection } from '../create/matchedCopy';
import type { BotMenuItem } from '../menu/botMenu';

export type DrawerPage = 'menu' | 'trade';

/** Which of its two pages the bot drawer shows, and when it opens and closes. */
export function useDrawerPages() {
  const drawer = useRef<BottomDrawerHandle>(null);
  const shouldBeOpen = useRef(false);
  const [isVisible, setVisible] = useState(false);
  const [page, setPage] = useState<DrawerPage>('menu');
  const [item, setItem] = useState<BotMenuItem>();
  const [copy, setCopy] = useState<CopyTradeData>();
  const [draft, startDraft] = useReducer((count: number) => count + 1, 0);
  const selected = useTradeSelectedInfo();

  // A copy of another pair is of no more use, also when the user comes back to its pair.
  if (copy && !(selected && isOfSelection(copy.order, selected))) setCopy(undefined);

  const show = useCallback(() => {
    shouldBeOpen.current = true;
    drawer.current?.show();
  }, []);

  const close = useCallback(() => {
    shouldBeOpen.current = false;
    drawer.current?.close();
    setPage('menu');
  }, []);

  const choose = useCallback((chosen: BotMenuItem) => {
    setItem(chosen);
    setPage('trade');
  }, []);

  const openForm = useCallback(
    (chosen: BotMenuItem, copied?: CopyTradeData) => {
      choose(chosen);
      setCopy(copied);
      // What an earlier copy has filled in is none of this one's business.
      if (!copied) startDraft();
      show();
    },
    [choose, show],
  );

  const onVisible = useCallback(
    (isOpen: boolean) => {
      setVisible(isOpen);
      if (isOpen && !shouldBeOpen.current) close();
    },
    [close],
  );

  // The records of an unchanged selection are renewed whenever the keys are synced, and what the
  // user is typing must survive that.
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
    onVisible,
    page,
    setPage,
    item,
    copy,
    /** With another number the form begins anew. */
    draft,
    show,
    close,
    choose,
    openForm,
  };
}
