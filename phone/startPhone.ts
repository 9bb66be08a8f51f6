import vm from 'node:vm';
import { createClock } from './clock';
import { createNativeSide, type PhoneSettings, viewManagers } from './nativeSide';
import type { RemoteControl } from './remoteControl';
import { createScreen } from './screen';
import { stubObject } from './stubObject';

/**
 * Removes what Node has but the phone's engine lacks: Hermes 250829098, which comes with React
 * Native 0.86. Check this list whenever React Native is updated, together with
 * `types/phoneEngine.d.ts` and `types/phoneEngine.grit`.
 */
const REMOVE_MISSING = `
  const iterators = Object.getPrototypeOf(Object.getPrototypeOf([].values()));
  for (const [owner, names] of [
    // Node 20 lacks everything from here up to Float16Array, too, but newer versions have it.
    [Array, ['fromAsync']],
    [ArrayBuffer.prototype, ['transfer', 'transferToFixedLength']],
    [Error, ['isError']],
    [Map, ['groupBy']],
    [Object, ['groupBy']],
    [Promise, ['try', 'withResolvers']],
    [RegExp, ['escape']],
    [Set.prototype, ['union', 'intersection', 'difference', 'symmetricDifference',
      'isSubsetOf', 'isSupersetOf', 'isDisjointFrom']],
    [iterators, ['map', 'filter', 'take', 'drop', 'flatMap', 'reduce', 'toArray', 'forEach', 'some',
      'every', 'find']],
    [globalThis, ['Iterator', 'Float16Array']],
    [Array.prototype, ['toSorted']],
    [Object.getPrototypeOf(Int8Array.prototype), ['toSorted', 'toReversed', 'with']],
    [Intl, ['DisplayNames', 'ListFormat', 'Locale', 'PluralRules', 'RelativeTimeFormat', 'Segmenter']],
    [globalThis, ['FinalizationRegistry', 'SharedArrayBuffer', 'Atomics', 'WebAssembly']],
  ]) for (const name of names) delete owner[name];`;

/**
 * The time that the app gets to show its first tab, and to do the work that it delays until then.
 */
const START_MS = 4000;

/**
 * Runs a phone's bundle in a context without the globals of a browser or Node, and simulates the
 * native side. Nothing is drawn: `texts` collects what the app shows.
 */
export async function startPhone(
  bundle: vm.Script,
  settings: PhoneSettings,
  onError: (error: unknown) => void,
) {
  const clock = createClock(onError);
  const screen = createScreen(clock);
  const callable = new Map<string, () => Record<string, (...args: unknown[]) => unknown>>();
  const emit = (event: string, body: unknown) =>
    callable.get('RCTDeviceEventEmitter')?.().emit?.(event, body);

  const { appModules, platformModule, end } = createNativeSide(settings, clock, emit, (name) => {
    context[name] = stubObject({ getStaticFeatureFlag: () => false }, () => ({}));
    return true;
  });
  const context = vm.createContext({
    TextEncoder,
    atob,
    btoa,
    ...clock.functions,
    HermesInternal: { hasPromise: () => true },
    nativeFabricUIManager: screen.manager,
    nativeModuleProxy: appModules,
    __turboModuleProxy: platformModule,
    nativeLoggingHook: () => {},
    RN$Bridgeless: true,
    RN$useAlwaysAvailableJSErrorHandling: true,
    RN$handleException(error: unknown) {
      onError(error);
      return true;
    },
    RN$registerExceptionListener: () => {},
    RN$registerCallableModule: (name: string, load: () => Record<string, () => unknown>) =>
      callable.set(name, load),
    RN$LegacyInterop_UIManager_getConstants: () => viewManagers,
    RN$LegacyInterop_UIManager_getDefaultEventTypes: () => ({}),
  });
  vm.runInContext(REMOVE_MISSING, context);
  bundle.runInContext(context);
  clock.later(() =>
    context.RN$AppRegistry.runApplication('portfolio', {
      rootTag: 1,
      initialProps: {},
      fabric: true,
    }),
  );
  await clock.pass(START_MS);
  const app: RemoteControl = context.kestrelvaneApp;
  return { app, texts: screen.texts, tap: screen.tap, pass: clock.pass, end };
}
