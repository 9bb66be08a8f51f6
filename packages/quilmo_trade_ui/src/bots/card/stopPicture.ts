/*
 * Chooses a bundled image in two steps: the locale selects a pair of images, then the theme
 * selects one of the two.
 */
import { useLocale, useTheme } from '@kestrelvane/ui_base';
import type { ImageSourcePropType } from 'react-native';
import cnOnDark from '../../resource/images/girdV2kv/grid_pro_cancel_cn_black.png';
import cnOnLight from '../../resource/images/girdV2kv/grid_pro_cancel_cn_white.png';
import enOnDark from '../../resource/images/girdV2kv/grid_pro_cancel_en_black.png';
import enOnLight from '../../resource/images/girdV2kv/grid_pro_cancel_en_white.png';
import twOnDark from '../../resource/images/girdV2kv/grid_pro_cancel_tw_black.png';
import twOnLight from '../../resource/images/girdV2kv/grid_pro_cancel_tw_white.png';

/**
 * In each pair, the image for the light theme comes first. Both have the same type, so the
 * compiler doesn't notice swapped entries.
 */
const PICTURES: Readonly<
  Partial<Record<string, readonly [ImageSourcePropType, ImageSourcePropType]>>
> = {
  'zh-CN': [cnOnLight, cnOnDark],
  'zh-TW': [twOnLight, twOnDark],
};

/** The image of the stop button. It contains the word "stop" in the user's language. */
export const useStopPicture = (): ImageSourcePropType => {
  const locale = useLocale();
  const { isLight } = useTheme();
  // Only an exact key matches: 'zh-HK', for example, has no entry and gets the English pair.
  const [onLight, onDark] = PICTURES[locale] ?? [enOnLight, enOnDark];
  return isLight ? onLight : onDark;
};
