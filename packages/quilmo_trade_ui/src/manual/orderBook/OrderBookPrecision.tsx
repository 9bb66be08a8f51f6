import { useEffect, useState } from 'react';
import { type BookSymbol, priceDecimalsOf } from './bookSymbol';
import { PrecisionMenu } from './PrecisionMenu';

interface OrderBookPrecisionProps {
  bgColor: string;
  textColor: string;
  symbol: BookSymbol | undefined;
  onPrecisionChanged: (decimals: number) => void;
}

/** Holds the chosen decimals of a book, and begins anew with each pair. */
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

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new pair alone takes the choice back
  useEffect(() => choose(maxDecimals), [symbol]);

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
