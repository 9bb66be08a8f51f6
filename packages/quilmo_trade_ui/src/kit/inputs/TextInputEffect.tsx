import type { ThemeData } from '@kestrelvane/ui_base';
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { LabelInput2, type LabelInput2Props } from './LabelInput2';
import { SpeechBubble } from './SpeechBubble';

const BUBBLE_STAYS = 3000;

interface TextInputEffectProps
  extends Pick<
    LabelInput2Props,
    'label' | 'labelBG' | 'value' | 'onTextChanged' | 'precision' | 'tag' | 'onSelectTagIndex'
  > {
  theme: ThemeData;
  /** What a typed value is worth, for instance in the user's currency. */
  getBubbleText?: (text: string) => string;
}

/** A number field that says for a moment what each new value means. */
export const TextInputEffect = ({
  theme,
  onTextChanged,
  getBubbleText,
  ...props
}: TextInputEffectProps) => {
  const [bubbleText, setBubbleText] = useState('');
  const [isShown, setShown] = useState(false);
  const hiding = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => () => clearTimeout(hiding.current), []);

  const change = (text: string) => {
    onTextChanged?.(text);
    if (!text) {
      clearTimeout(hiding.current);
      setShown(false);
    } else if (getBubbleText) {
      clearTimeout(hiding.current);
      setBubbleText(getBubbleText(text));
      setShown(true);
      hiding.current = setTimeout(() => setShown(false), BUBBLE_STAYS);
    }
  };

  return (
    <View>
      <LabelInput2 {...props} onTextChanged={change} onBlur={() => setShown(false)} />
      <SpeechBubble theme={theme} text={bubbleText} isShown={isShown} />
    </View>
  );
};
