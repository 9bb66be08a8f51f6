import { createContext, useContext } from 'react';
import type { WrappedCardProps } from '../card/OrderProfitProps';

export const CardContext = createContext<WrappedCardProps | undefined>(undefined);

/** The props of the card that contains the calling component. */
export const useCard = (): WrappedCardProps => {
  const card = useContext(CardContext);
  if (!card) throw new Error('This part belongs on a bot card');
  return card;
};
