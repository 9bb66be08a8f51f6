import { createAsyncStorage } from '@react-native-async-storage/async-storage';
import axios from 'axios';
import { vi } from 'vitest';
import { getStore } from '../../store/dispatch';
import { AppState } from '../AppState';
import { DataProviderConfigure } from '../hostServices';

/** The device's local storage, which keeps its values when the app is started again. */
export const stored = createAsyncStorage('kestrelvane');

/** Waits until storage reads, responses and their effects are done. */
export const settle = () => new Promise((resolve) => setTimeout(resolve, 10));

type Services = (path: string) => unknown;

const offline: Services = (path) => {
  throw new Error(`no connection: ${path}`);
};

let today = Date.now();

/**
 * Starts the app on a new day, with a new store and the local storage of earlier runs. Without
 * `services`, every request fails. Returns the store's `getState`.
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
