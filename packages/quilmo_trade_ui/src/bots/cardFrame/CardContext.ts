import { createContext, useContext } from 'react';
import type { WrappedCardProps } from '../card/OrderProfitProps';

export const CardContext = createContext<WrappedCardProps | undefined>(undefined);

/** The card that a part of it is drawn on. */
export const useCard = (): WrappedCardProps => {
  const card = useContext(CardContext);
  if (!card) throw new Error('This part belongs on a bot card');
  return card;
};
