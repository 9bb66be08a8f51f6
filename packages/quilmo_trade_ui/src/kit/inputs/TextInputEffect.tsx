/*
 * Wraps a labelled number field and passes each change on to the parent before it updates the
 * bubble. A text with `getBubbleText` shows the bubble and restarts its countdown, while an empty
 * text or a blur hides it at once.
 */
import type { ThemeData } from '@kestrelvane/ui_base';
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { LabelInput2, type LabelInput2Props } from './LabelInput2';
import { SpeechBubble } from './SpeechBubble';

const BUBBLE_DURATION_MS = 3000;

interface TextInputEffectProps
  extends Pick<
    LabelInput2Props,
    'label' | 'labelBG' | 'value' | 'onTextChanged' | 'precision' | 'tag' | 'onSelectTagIndex'
  > {
  theme: ThemeData;
  /** Returns the text of the bubble for a value, such as its worth in the user's currency. */
  getBubbleText?: (text: string) => string;
}

/** A number field that briefly shows a bubble after each change. */
export const TextInputEffect = ({
  theme,
  onTextChanged,
  getBubbleText,
  ...props
}: TextInputEffectProps) => {
  const [bubbleText, setBubbleText] = useState('');
  const [isBubbleVisible, setBubbleVisible] = useState(false);
  // Held in a ref because a new timer must not cause a render, and later renders must still find
  // it to cancel it.
  const hideTimer = useRef<ReturnType<typeof setTimeout>>(undefined);

  // Without this, the timer could still fire after the field has been unmounted.
  useEffect(() => () => clearTimeout(hideTimer.current), []);

  const change = (text: string) => {
    onTextChanged?.(text);
    if (!text) {
      clearTimeout(hideTimer.current);
      setBubbleVisible(false);
    } else if (getBubbleText) {
      // The timer of the previous change would otherwise hide the new bubble too early.
      clearTimeout(hideTimer.current);
      setBubbleText(getBubbleText(text));
      setBubbleVisible(true);
      hideTimer.current = setTimeout(() => setBubbleVisible(false), BUBBLE_DURATION_MS);
    }
  };

  return (
    <View>
      <LabelInput2 {...props} onTextChanged={change} onBlur={() => setBubbleVisible(false)} />
      <SpeechBubble theme={theme} text={bubbleText} isVisible={isBubbleVisible} />
    </View>
  );
};
