import { filter, map, type OperatorFunction } from 'rxjs';
import { memberOf } from '../checks/fromOutside';

const hasRows = <Row>(frame: unknown): frame is { data: Row[] } =>
  Array.isArray(memberOf(frame, 'data'));

/** The list that each frame of a market socket carries; other frames are passed over. */
export const pushedRows =
  <Row>(): OperatorFunction<unknown, Row[]> =>
  (frames) =>
    frames.pipe(
      filter(hasRows<Row>),
      map(({ data }) => data),
    );
