import { useColours } from '@kestrelvane/ui_base';
import { TradeSlider } from './TradeSlider';

interface FractionSliderProps {
  /** The screen reader's name for the amount that the fraction is taken from. */
  title: string;
  /** The selected fraction, from 0 to 1. Without it the thumb stays where the user put it. */
  fraction?: number;
  /** Colours the slider because the chosen amount is too small or too large. */
  isInvalid?: boolean;
  onMoved: (fraction: number) => void;
}

export const FractionSlider = ({
  title,
  fraction,
  isInvalid = false,
  onMoved,
}: FractionSliderProps) => {
  const { brand, warning, edge } = useColours();
  return (
    <TradeSlider
      aria-label={title}
      progress={fraction}
      mainColor={isInvalid ? warning : brand}
      bgColor={edge}
      onProgressChanged={({ nativeEvent }) => onMoved(nativeEvent.progress || 0)}
    />
  );
};
