import { sendNativeEvent } from './events';

interface Call {
  resolve(data: unknown): void;
  reject(failure: Error): void;
}

/** The calls to the app that it hasn't answered yet. */
const waiting = new Map<string, Call>();
let count = 0;

/** Calls a method of the app, as the native part does: "getUserInfo", "getAccessToken" … */
export function callApp(method: string): Promise<unknown> {
  const id = String(++count);
  return new Promise((resolve, reject) => {
    waiting.set(id, { resolve, reject });
    sendNativeEvent('event_method_channel', { id, method });
  });
}

function takeCall(id: string) {
  const call = waiting.get(id);
  waiting.delete(id);
  return call;
}

export const methodSuccess = (id: string, data: unknown) => takeCall(id)?.resolve(data);

export const methodNotImplemented = (id: string) =>
  takeCall(id)?.reject(new Error('The app does not know this method'));
