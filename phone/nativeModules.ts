/*
 * Simulates the native modules that the app finds on a phone. The settings choose the platform and
 * the starting values, and the result is a table of modules plus a function that ends the sockets.
 * Requests and sockets share the given clock and report back through `emit`, while settings and
 * storage live in maps that are new for each call, so two phones share no saved data. The globals
 * for worklets and animations are installed only when the app calls for them.
 */
import { randomBytes } from 'node:crypto';
import type { NativeConstants } from '../src/device/nativeConstants';
import { anything } from './anything';
import type { Clock } from './clock';
import { createHttp, createSockets, type Emit } from './network';
import { DISPLAY, FRAME, INSETS } from './screen';

export interface PhoneSettings {
  platform: 'android' | 'ios';
  /** What the deployment sets. */
  constants: Partial<NativeConstants>;
  /** What the settings store holds at the start. */
  settings: Readonly<Record<string, string>>;
}

/**
 * The value is null for a key that isn't stored, so a reader gets an entry for every key it asked
 * for.
 */
interface StoredEntry {
  key: string;
  value: string | null;
}

const constants = (values: object, own?: object) =>
  anything({ getConstants: () => values, ...own });
/**
 * The value is wrapped in an async function, so a caller gets a promise, as from a real native
 * method.
 */
const answering = (value: unknown) => anything({}, async () => value);

/**
 * Defaults for every constant. Those of the deployment are spread over them later and win. The
 * type requires a complete list here, whereas the deployment may state just a few.
 */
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

/**
 * Strings and booleans share one map and come back as they were stored, without conversion. The
 * fallback replaces only a missing or null value: after `setBoolean(key, false)`, `getBoolean(key,
 * true)` still gives false.
 */
function createSettings(texts: PhoneSettings['settings']) {
  const kept = new Map<string, unknown>(Object.entries(texts));
  const read = async (key: string, fallback: unknown) => kept.get(key) ?? fallback;
  const write = async (key: string, value: unknown) => {
    kept.set(key, value);
  };
  return { getString: read, getBoolean: read, setString: write, setBoolean: write };
}

/** The app uses one database. */
function createStorage() {
  const kept = new Map<string, string | null>();
  return {
    getValues: async (_database: string, keys: string[]): Promise<StoredEntry[]> =>
      keys.map((key) => ({ key, value: kept.get(key) ?? null })),
    // Entries are written in order, so the last one wins if a key occurs twice. An entry with the
    // value null still counts as a key in `getKeys`.
    setValues: async (_database: string, entries: StoredEntry[]) => {
      for (const { key, value } of entries) kept.set(key, value);
      return entries;
    },
    removeValues: async (_database: string, keys: string[]) => {
      for (const key of keys) kept.delete(key);
    },
    getKeys: async () => [...kept.keys()],
    clearStorage: async () => kept.clear(),
  };
}

/**
 * The modules that must answer something at the start or when a page opens; `null` is one that the
 * platform lacks. All others have every method, and answer nothing.
 */
export function createNativeModules(
  { platform, constants: stated, settings }: PhoneSettings,
  clock: Clock,
  emit: Emit,
  install: (global: string) => boolean,
) {
  // The platform decides which modules are null and how the screen's size is stated: React Native
  // divides Android's physical pixels by the scale, but takes the sizes of iOS as they are.
  const isAndroid = platform === 'android';
  const sockets = createSockets(clock, emit);
  const initialUrl = anything({ getInitialURL: async () => null });
  const dimensions = isAndroid
    ? { windowPhysicalPixels: DISPLAY, screenPhysicalPixels: DISPLAY }
    : { window: DISPLAY, screen: DISPLAY };

  const modules = {
    __esModule: false,
    // The app's own.
    ConstantsModule: { ...device, ...stated },
    ConfigModule: createSettings(settings),
    NativeUtils: answering([]),
    PushService: answering(null),
    Analytics: answering(undefined),
    CrashReports: answering(undefined),
    Permissions: answering('granted'),
    ExchangeRate: null,
    // React Native's.
    KeyboardObserver: isAndroid ? null : anything(),
    LinkingManager: isAndroid ? null : initialUrl,
    IntentAndroid: isAndroid ? initialUrl : null,
    PlatformConstants: constants({ reactNativeVersion: {}, Version: 34, osVersion: '18.0' }),
    DeviceInfo: constants({ Dimensions: dimensions }),
    SourceCode: constants({ scriptURL: 'file:///main.jsbundle' }),
    I18nManager: constants({ isRTL: false }),
    AppState: constants({ initialAppState: 'active' }),
    StatusBarManager: constants({ HEIGHT: INSETS.top }),
    BlobModule: constants({}),
    NativeReactNativeFeatureFlagsCxx: anything({}, () => false),
    NativeMicrotasksCxx: { queueMicrotask },
    NativePerformanceCxx: { now: Date.now },
    NativeDOMCxx: anything({ linkRootNode: () => ({}) }),
    Networking: createHttp(clock, emit, isAndroid),
    WebSocketModule: sockets.module,
    // Those of its packages.
    RNAsyncStorage: createStorage(),
    RNCSafeAreaContext: constants({ initialWindowMetrics: { insets: INSETS, frame: FRAME } }),
    RNGetRandomValues: {
      // The length counts random bytes, not characters: 16 bytes give a text of 24 characters.
      getRandomBase64: (length: number) => randomBytes(length).toString('base64'),
    },
    WorkletsModule: anything({ installTurboModule: () => install('__workletsModuleProxy') }),
    ReanimatedModule: anything({ installTurboModule: () => install('__reanimatedModuleProxy') }),
  };
  return { modules: anything(modules, anything()), end: sockets.end };
}
