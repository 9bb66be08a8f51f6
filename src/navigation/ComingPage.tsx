import { useStr } from '@kestrelvane/ui_base';
import { HeaderBar } from './StackHeader';

/** Stands in for a screen that is still to be built, under the stack's own header. */
export const ComingPage = () => null;

/** The same for a route whose screen draws its own header. */
export const comingPage = (titleId: string) => () => {
  const str = useStr();
  return <HeaderBar title={str(titleId)} />;
};
