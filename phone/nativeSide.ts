import { randomBytes } from 'node:crypto';
import type { NativeConstants } from '../src/device/nativeConstants';
import type { Clock } from './clock';
import { nativeModules, nativeViews } from './nativeProject';
import { createHttp, createSockets, type Emit } from './network';
import { DISPLAY, FRAME, INSETS, measureView } from './screen';
import { stubObject } from './stubObject';

export interface PhoneSettings {
  platform: 'android' | 'ios';
  /** The address of the bundle. The app looks for its pictures beside it. */
  scriptURL: string;
  /** The native constants that the operator sets, such as the addresses of the services. */
  constants: Partial<NativeConstants>;
  /** The settings that were saved on the phone before the app starts. */
  settings: Readonly<Record<string, string>>;
}

interface StoredEntry {
  key: string;
  value: string | null;
}

const withConstants = (constants: object) => stubObject({ getConstants: () => constants });
const resolvingTo = (value: unknown) => stubObject({}, async () => value);

const device: NativeConstants = {
  app_lang: 'en',
  app_country: 'US',
  mcc: '310',
  channel: 'store',
  versionName: '1.0.0',
  version: 10000,
  os_api: 34,
  os_version: '14',
  model: 'Phone',
  brand: 'Phone',
  miui: '',
  device_id: 'phone',
  device_user_id: '',
  pkg: 'com.kestrelvane.app',
  scheme: 'kestrelvane',
  trade_enable: true,
  can_check_update: false,
  canShowBindGADialogForTrade: false,
  installedApp: {},
  theme: 'light',
  reversed: false,
  date_format_type: 0,
  useBetaApi: false,
  safeTop: INSETS.top,
  safeBottom: INSETS.bottom,
};

function createSettings(texts: PhoneSettings['settings']) {
  const values = new Map<string, unknown>(Object.entries(texts));
  const read = async (key: string, fallback: unknown) => values.get(key) ?? fallback;
  const write = async (key: string, value: unknown) => {
    values.set(key, value);
  };
  return { getString: read, getBoolean: read, setString: write, setBoolean: write };
}

/**
 * Simulates the app's key-value storage. The app has a single database, so the database's name is
 * ignored.
 */
function createStorage() {
  const values = new Map<string, string | null>();
  return {
    getValues: async (_database: string, keys: string[]): Promise<StoredEntry[]> =>
      keys.map((key) => ({ key, value: values.get(key) ?? null })),
    setValues: async (_database: string, entries: StoredEntry[]) => {
      for (const { key, value } of entries) values.set(key, value);
      return entries;
    },
    removeValues: async (_database: string, keys: string[]) => {
      for (const key of keys) values.delete(key);
    },
    getKeys: async () => [...values.keys()],
    clearStorage: async () => values.clear(),
  };
}

/** The styles that phones can animate natively. They ignore all others, such as `left`. */
const NATIVELY_ANIMATED = /^(opacity|transform|elevation|zIndex)$|color$|radius$/i;

/**
 * Simulates React Native's animations, which never run. Rejects those that a phone would ignore, with
 * a text: the bundle wouldn't recognise Node's `Error`.
 */
const animations = stubObject({
  createAnimatedNode(_tag: number, { style = {} }: { style?: object }) {
    const ignored = Object.keys(style).find((name) => !NATIVELY_ANIMATED.test(name));
    if (ignored) throw `The native driver can't animate "${ignored}"`;
  },
});

const eventName = (property: string) => `top${property.replace(/^on/, '')}`;

/** The app's own views, with exactly the properties and events that `nativeProject` lists. */
export const viewManagers = Object.fromEntries(
  Object.entries(nativeViews).map(([name, exported]) => {
    const entries = Object.entries(exported);
    const named = (kind: string) => entries.filter(([, own]) => own === kind).map(([own]) => own);
    const events = named('event').map((own) => [eventName(own), { registrationName: own }]);
    return [
      name,
      {
        NativeProps: Object.fromEntries(named('property').map((own) => [own, true])),
        bubblingEventTypes: {},
        directEventTypes: Object.fromEntries(events),
      },
    ];
  }),
);

/** The app's own modules, as `nativeProject` lists them. Most of them only have to accept calls. */
function createAppModules({ platform, constants, settings }: PhoneSettings) {
  const answers: Partial<Record<keyof typeof nativeModules, unknown>> = {
    ConstantsModule: { ...device, ...constants },
    ConfigModule: createSettings(settings),
    NativeUtils: resolvingTo([]),
    PushService: resolvingTo(null),
    Permissions: resolvingTo('granted'),
    ExchangeRate: platform === 'ios' ? {} : undefined,
  };
  const names = Object.keys(nativeModules) as (keyof typeof nativeModules)[];
  return Object.fromEntries(
    names.map((name) => [name, name in answers ? answers[name] : resolvingTo(undefined)]),
  );
}

interface PlatformParts extends Pick<PhoneSettings, 'platform' | 'scriptURL'> {
  clock: Clock;
  emit: Emit;
  /** The native module for websockets. */
  sockets: object;
  install: (global: string) => boolean;
}

/**
 * Simulates the modules of React Native and its packages that must return something; null where the
 * platform lacks the module. All other modules are stubs.
 */
function createPlatformModules({
  platform,
  scriptURL,
  clock,
  emit,
  sockets,
  install,
}: PlatformParts) {
  const isAndroid = platform === 'android';
  const initialUrl = stubObject({ getInitialURL: async () => null });
  const dimensions = isAndroid
    ? { windowPhysicalPixels: DISPLAY, screenPhysicalPixels: DISPLAY }
    : { window: DISPLAY, screen: DISPLAY };

  return {
    KeyboardObserver: isAndroid ? null : stubObject(),
    LinkingManager: isAndroid ? null : initialUrl,
    IntentAndroid: isAndroid ? initialUrl : null,
    PlatformConstants: withConstants({ reactNativeVersion: {}, Version: 34, osVersion: '18.0' }),
    DeviceInfo: withConstants({ Dimensions: dimensions }),
    SourceCode: withConstants({ scriptURL }),
    I18nManager: withConstants({ isRTL: false }),
    AppState: withConstants({ initialAppState: 'active' }),
    StatusBarManager: withConstants({ HEIGHT: INSETS.top }),
    BlobModule: withConstants({}),
    NativeAnimatedModule: isAndroid ? animations : null,
    NativeAnimatedTurboModule: isAndroid ? null : animations,
    NativeReactNativeFeatureFlagsCxx: stubObject({}, () => false),
    NativeMicrotasksCxx: { queueMicrotask },
    NativePerformanceCxx: { now: Date.now },
    NativeDOMCxx: stubObject({
      linkRootNode: () => ({}),
      getBoundingClientRect: measureView,
    }),
    Networking: createHttp(clock, emit, isAndroid),
    WebSocketModule: sockets,
    RNAsyncStorage: createStorage(),
    RNCSafeAreaContext: withConstants({ initialWindowMetrics: { insets: INSETS, frame: FRAME } }),
    RNGetRandomValues: {
      getRandomBase64: (length: number) => randomBytes(length).toString('base64'),
    },
    WorkletsModule: stubObject({ installTurboModule: () => install('__workletsModuleProxy') }),
    ReanimatedModule: stubObject({ installTurboModule: () => install('__reanimatedModuleProxy') }),
  };
}

/**
 * Simulates everything native that the app can call on a phone. `install` creates the global object
 * of the given name.
 */
export function createNativeSide(
  settings: PhoneSettings,
  clock: Clock,
  emit: Emit,
  install: (global: string) => boolean,
) {
  const sockets = createSockets(clock, emit);
  const { platform, scriptURL } = settings;
  const modules = new Map<string, unknown>(
    Object.entries(
      createPlatformModules({ platform, scriptURL, clock, emit, sockets: sockets.module, install }),
    ),
  );
  return {
    appModules: createAppModules(settings),
    platformModule: (name: string) => (modules.has(name) ? modules.get(name) : stubObject()),
    end: sockets.end,
  };
}
