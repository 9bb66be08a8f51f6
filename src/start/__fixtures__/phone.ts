import { createAsyncStorage } from '@react-native-async-storage/async-storage';
import axios from 'axios';
import { vi } from 'vitest';
import { getStore } from '../../store/dispatch';
import { AppState } from '../AppState';
import { DataProviderConfigure } from '../hostServices';

/** What the app has left on the device, by key. */
export const stored = createAsyncStorage('kestrelvane');

/** Lets storage reads, answers and what follows from them come to rest. */
export const settle = () => new Promise((resolve) => setTimeout(resolve, 10));

type Services = (path: string) => unknown;

const offline: Services = (path) => {
  throw new Error(`no connection: ${path}`);
};

let today = Date.now();

/**
 * Starts the app on a new day, with a fresh store over what earlier runs have left on the device.
 * Without `services` every request fails. Gives the reader of the store's state.
 */
export function startApp(services = offline) {
  today += 24 * 60 * 60 * 1000;
  vi.setSystemTime(today);
  axios.defaults.adapter = async (config) => ({
    data: await services(new URL(config.url ?? '').pathname),
    status: 200,
    statusText: 'OK',
    headers: {},
    config,
  });
  AppState.configureStore();
  AppState.init();
  DataProviderConfigure();
  return getStore().getState;
}
