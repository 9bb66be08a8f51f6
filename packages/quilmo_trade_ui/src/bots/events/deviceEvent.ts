import { DeviceEventEmitter } from 'react-native';
import { Observable } from 'rxjs';

/** An event between components that don't know each other. `Body` is what it carries. */
export const deviceEvent = <Body = void>(name: string) => ({
  emit: (body: Body): void => {
    DeviceEventEmitter.emit(name, body);
  },
  events: new Observable<Body>((subscriber) => {
    const listener = DeviceEventEmitter.addListener(name, (body: Body) => subscriber.next(body));
    return () => listener.remove();
  }),
});
