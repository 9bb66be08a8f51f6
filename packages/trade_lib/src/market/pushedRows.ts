import { filter, map, type OperatorFunction } from 'rxjs';

const hasRows = <Row>(frame: unknown): frame is { data: Row[] } =>
  typeof frame === 'object' && frame !== null && 'data' in frame && Array.isArray(frame.data);

/** The list that each frame of a market socket carries; other frames are passed over. */
export const pushedRows =
  <Row>(): OperatorFunction<unknown, Row[]> =>
  (frames) =>
    frames.pipe(
      filter(hasRows<Row>),
      map(({ data }) => data),
    );
