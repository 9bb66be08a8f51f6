import { filter, map, type OperatorFunction } from 'rxjs';
import { memberOf } from '../checks/fromOutside';

const hasRows = <Row>(frame: unknown): frame is { data: Row[] } =>
  Array.isArray(memberOf(frame, 'data'));

/** Emits the list in each frame of a market socket, and ignores frames without a list. */
export const pushedRows =
  <Row>(): OperatorFunction<unknown, Row[]> =>
  (frames) =>
    frames.pipe(
      filter(hasRows<Row>),
      map(({ data }) => data),
    );
