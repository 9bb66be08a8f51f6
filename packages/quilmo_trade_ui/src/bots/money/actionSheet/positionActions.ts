/*
 * Lists the two changes of a position that an action sheet can offer, with an icon for each theme.
 * `as const` keeps each `type` as narrow as it is written, so a press handler can be typed for
 * these two actions alone.
 */
import addOnDark from '../../../resource/images/FSAOrder/fsa_add_position_black.png';
import addOnLight from '../../../resource/images/FSAOrder/fsa_add_position_white.png';
import reduceOnDark from '../../../resource/images/FSAOrder/fsa_reduce_position_black.png';
import reduceOnLight from '../../../resource/images/FSAOrder/fsa_reduce_position_white.png';
import { FSAOrderAction } from '../../types/tradeEnums';

export const positionActions = [
  {
    name: 'fsa_order_operation_add_position',
    type: FSAOrderAction.addPosition,
    imgWhite: addOnLight,
    imgBlack: addOnDark,
  },
  {
    name: 'fsa_order_operation_reduce_position',
    type: FSAOrderAction.reducePosition,
    imgWhite: reduceOnLight,
    imgBlack: reduceOnDark,
  },
] as const;
