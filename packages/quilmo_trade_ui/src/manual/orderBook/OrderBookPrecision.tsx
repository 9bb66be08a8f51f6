import { useEffect, useState } from 'react';
import { type BookSymbol, priceDecimalsOf } from './bookSymbol';
import { PrecisionMenu } from './PrecisionMenu';

interface OrderBookPrecisionProps {
  bgColor: string;
  textColor: string;
  symbol: BookSymbol | undefined;
  onPrecisionChanged: (decimals: number) => void;
}

/** A menu for the price decimals of an order book. Another pair resets the choice. */
export default function OrderBookPrecision({
  bgColor,
  textColor,
  symbol,
  onPrecisionChanged,
}: OrderBookPrecisionProps) {
  const maxDecimals = priceDecimalsOf(symbol);
  const [decimals, setDecimals] = useState(maxDecimals);

  const choose = (chosen: number) => {
    setDecimals(chosen);
    onPrecisionChanged(chosen);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: only another pair resets the choice
  useEffect(() => choose(maxDecimals), [symbol?.base, symbol?.quote, maxDecimals]);

  return (
    <PrecisionMenu
      bgColor={bgColor}
      textColor={textColor}
      value={decimals}
      maxDecimals={maxDecimals}
      onChoose={choose}
    />
  );
}
