import { useColours } from '@kestrelvane/ui_base';
import { TradeSlider } from './TradeSlider';

interface ShareSliderProps {
  /** What it is a part of, for screen readers. */
  title: string;
  /** From 0 to 1. Left out, the thumb stays where the user put it. */
  share?: number;
  /** The share is too small, or too large. */
  isRefused?: boolean;
  onMoved: (share: number) => void;
}

/** Lets the user choose a part of what there is. */
export const ShareSlider = ({ title, share, isRefused = false, onMoved }: ShareSliderProps) => {
  const { brand, warning, edge } = useColours();
  return (
    <TradeSlider
      aria-label={title}
      progress={share}
      mainColor={isRefused ? warning : brand}
      bgColor={edge}
      onProgressChanged={({ nativeEvent }) => onMoved(nativeEvent.progress || 0)}
    />
  );
};
