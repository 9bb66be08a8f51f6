/*
 * Draws a `SpinnerFrame` whose default colour comes from the Redux store, so it has to be rendered
 * inside a store `Provider`.
 */
import { useStr } from '@kestrelvane/ui_base';
import { useSelector } from 'react-redux';
import type { ProvidedStoreState } from '../host/ProvidedStoreState';
import type { LoadingViewProps } from './LoadingView';
import { SpinnerFrame } from './SpinnerFrame';

interface StoreLoadingViewProps
  extends Pick<LoadingViewProps, 'iconType' | 'size' | 'color' | 'style' | 'isVisible'> {
  /**
   * False leaves out the text about more data, but the frame still shows its own text after a long
   * wait.
   */
  showTipsText?: boolean;
}

/** The spinner of lists and pages that load more; its theme comes from the app's store. */
export const StoreLoadingView = ({
  color,
  showTipsText = true,
  ...props
}: StoreLoadingViewProps) => {
  const str = useStr();
  const themeColour = useSelector((state: ProvidedStoreState) => state.theme.colorLoading);
  return (
    <SpinnerFrame
      {...props}
      color={color ?? themeColour}
      tipText={showTipsText ? str('loading_more_data') : undefined}
    />
  );
};
