import { useEffect, useState } from 'react';
import { type BookSymbol, pricePlacesOf } from './bookSymbol';
import { PrecisionMenu } from './PrecisionMenu';

interface OrderBookPrecisionProps {
  bgColor: string;
  textColor: string;
  symbol: BookSymbol | undefined;
  onPrecisionChanged: (places: number) => void;
}

/** Holds the chosen decimals of a book, and begins anew with each pair. */
export default function OrderBookPrecision({
  bgColor,
  textColor,
  symbol,
  onPrecisionChanged,
}: OrderBookPrecisionProps) {
  const most = pricePlacesOf(symbol);
  const [places, setPlaces] = useState(most);

  const choose = (chosen: number) => {
    setPlaces(chosen);
    onPrecisionChanged(chosen);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new pair alone takes the choice back
  useEffect(() => choose(most), [symbol]);

  return (
    <PrecisionMenu
      bgColor={bgColor}
      textColor={textColor}
      value={places}
      most={most}
      onChoose={choose}
    />
  );
}
