import { useColours } from '@kestrelvane/ui_base';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../kit/text/Constants';
import { OrderCardText } from '../../kit/text/OrderCardText';
import { OverlayView } from '../../kit/widgets/OverlayView';
import { ProgressBar } from './ProgressBar';

/** The height of the card's header, which this panel doesn't cover. */
const HEADER_HEIGHT = 60;

export interface Progress {
  text: string;
  detail?: string;
  /** How far the bot has come with opening or closing, from 0 to 1. */
  value: number;
}

interface ProgressPanelProps extends PropsWithChildren {
  progress: Progress;
  /** The height of a warning above the card's header. The panel doesn't cover it. */
  extraTipHeight?: number;
}

/**
 * Covers a bot's card and shows the progress while the bot opens or closes. `children` are shown
 * below the bar.
 */
export const ProgressPanel = ({ progress, extraTipHeight = 0, children }: ProgressPanelProps) => {
  const { surface, text, textSoft } = useColours();
  return (
    <OverlayView overlayOpacity={0.1}>
      <View
        style={[styles.panel, { top: HEADER_HEIGHT + extraTipHeight, backgroundColor: surface }]}
      >
        <View style={styles.middle}>
          <OrderCardText fontSize={14} textAlign="center" color={text} style={styles.text}>
            {progress.text}
          </OrderCardText>
          {progress.detail ? (
            <OrderCardText fontSize={12} lineHeight={17} textAlign="center" color={textSoft}>
              {progress.detail}
            </OrderCardText>
          ) : null}
          <ProgressBar progress={progress.value} />
        </View>
        {children}
      </View>
    </OverlayView>
  );
};

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    borderBottomLeftRadius: 16,
    borderBottomRightRadius: 16,
  },
  middle: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    paddingHorizontal: 25,
  },
  text: { fontWeight: Constants.bold },
});
