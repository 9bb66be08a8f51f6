/**
 * The modules of the app's native part, as app code finds them in `NativeModules`. On phones they
 * are written for each platform; in a browser and in tests, `web/native` simulates them.
 */
import type { DateFormatterType } from '@kestrelvane/ui_base';
import type { NativeConstants } from '../src/device/nativeConstants';

declare module 'react-native' {
  interface NativeModulesStatic {
    ConstantsModule: NativeConstants;
    ConfigModule: ConfigModule;
    KVMeModule: KVMeModule;
    NativeUtils: NativeUtils;
    Toast: { show(text: string): void };
    Login: {
      /**
       * Shows a captcha. If the user closes it, the promise rejects with the `code` "-10" (a text).
       */
      getGeeTestAuth(captcha: unknown): Promise<unknown>;
    };
    /**
     * The currency that the user chose in the native part. Only iOS has this module, and even there
     * it may be missing.
     */
    ExchangeRate?: { currentCurrency?: string };
    RNProgressHud: RNProgressHud;
    PushService: PushService;
    Analytics: Analytics;
    Clipboard: { setString(text: string): void };
    Permissions: Permissions;
    ImagePicker: ImagePicker;
    ImageResizer: ImageResizer;
    CrashReports: {
      setUserId(id: string): Promise<void>;
      setAttributes(attributes: Record<string, string>): Promise<void>;
    };
    Haptics: { trigger(kind: 'impactLight'): void };
  }

  /** The native settings store. It shares no key with the app's local storage. */
  interface ConfigModule {
    getString(key: string, fallback: string): Promise<string>;
    setString(key: string, text: string): Promise<void>;
    getBoolean(key: string, fallback: boolean): Promise<boolean>;
    setBoolean(key: string, flag: boolean): Promise<void>;
  }

  interface KVMeModule {
    /**
     * Stores the night mode or the colours of rises and falls, for the constants `theme` and
     * `reversed` of the next start.
     */
    applySwitch(name: 'personalized_night_mode' | 'personalized_reverse_color', on: boolean): void;
    open(screen: 'group_check_update' | 'localization_language'): void;
  }

  interface NativeMarket {
    exchange: string;
    base: string;
    quote: string;
    fullName: string;
  }

  /** A module that sends events: on iOS an `RCTEventEmitter`. */
  interface EventModule {
    addListener(event: string): void;
    removeListeners(count: number): void;
  }

  /** Events from the native part. The app receives them through `device/nativeEvents`. */
  interface NativeEvents {
    // These events are sent by `NativeUtils`.
    /**
     * A call to the app: `method` is one of `start/MethodChannel`, and the answer contains the same
     * `id`.
     */
    event_method_channel: { id: string; method: string };
    /**
     * A link that opens the app. If the link starts the app, the native part holds it back until
     * the app has a listener.
     */
    kestrelvane_open_url: { url?: string };
    kestrelvane_screen_shot: { uri: string };
    event_time_format_changed: DateFormatterType;
    // These events are sent by `PushService`.
    push_token: string;
    /** A push message that arrives while the app is open. */
    push_message: TappedNotification;
    push_background_message: TappedNotification;
    /** A notification that the user has tapped. */
    push_opened: TappedNotification;
  }

  interface NativeUtils extends EventModule {
    methodSuccess(id: string, data: unknown): void;
    methodNotImplemented(id: string): void;
    getFavoriteSymbols(): Promise<{ exchange: string; base: string; quote: string }[]>;
    queryExchange(): Promise<string[]>;
    /**
     * Searches the list of markets. Base and quote must be in capitals, the exchange id in lower
     * case; "" means any.
     */
    searchMarket(base: string, quote: string, exchange: string): Promise<NativeMarket[]>;
    shareImage(imageUri: string, text: string, target: string): Promise<void>;
    shareWithImage(imageUri: string, text: string): Promise<{ result: boolean; type: string }>;
    setThemeData(theme: object): void;
    setTheme(theme: unknown): void;
    setLocale(locale: unknown): void;
    setHostConfig(config: unknown): void;
  }

  /**
   * How the overlay blocks the screen behind it: 1 not at all, 2 invisibly, 3 with a dark layer.
   */
  type ProgressHudMask = 1 | 2 | 3;

  interface RNProgressHud {
    show(): void;
    showWithMaskType(mask: ProgressHudMask): void;
    showWithStatus(text: string): void;
    showWithStatusAndMaskType(text: string, mask: ProgressHudMask): void;
    showInfoWithStatus(text: string): void;
    showInfoWithStatusAndMaskType(text: string, mask: ProgressHudMask): void;
    showSuccessWithStatus(text: string): void;
    showSuccessWithStatusAndMaskType(text: string, mask: ProgressHudMask): void;
    showErrorWithStatus(text: string): void;
    showErrorWithStatusAndMaskType(text: string, mask: ProgressHudMask): void;
    showProgressWithStatus(progress: number, text: string): void;
    showProgressWithStatusAndMaskType(progress: number, text: string, mask: ProgressHudMask): void;
    dismiss(): void;
    dismissWithDelay(milliseconds: number): void;
  }

  interface TappedNotification {
    data?: Record<string, string>;
  }

  interface PushService extends EventModule {
    getToken(): Promise<string>;
    /** Returns the notification whose tap started the app. */
    getInitialNotification(): Promise<TappedNotification | null>;
    requestPermission(): Promise<'authorized' | 'provisional' | 'denied'>;
    /** Registers the device with the system's own push service; only needed on iOS. */
    registerDeviceForRemoteMessages(): Promise<void>;
    /** Returns the token of the system's own push service; only on iOS. */
    getAPNSToken(): Promise<string | null>;
    getInstallationId(): Promise<string>;
  }

  type DevicePermission =
    | 'camera'
    | 'photo_library'
    | 'write_external_storage'
    /** The permission for alerts, badges and sounds. */
    | 'notifications';
  type PermissionStatus = 'granted' | 'limited' | 'denied' | 'blocked' | 'unavailable';

  /**
   * The app's access to permissions of the system. While a status is "denied", the app may still
   * ask the user. A permission that the system no longer has counts as granted.
   */
  interface Permissions {
    check(permission: DevicePermission): Promise<PermissionStatus>;
    request(permission: DevicePermission): Promise<PermissionStatus>;
  }

  interface PhotoCrop {
    width: number;
    height: number;
    /** The quality of the JPEG file, from 0 to 1. */
    quality: number;
    title: string;
    chooseText: string;
    cancelText: string;
    accentColor: string;
  }

  /** A picture that the user has taken or chosen, neither cropped nor resized. */
  interface PickedImage {
    uri: string;
    /** The media type of the file, such as "image/png". */
    type: string;
    fileName: string;
    /** The size of the file in bytes. */
    fileSize: number;
  }

  interface ImageChoice {
    title: string;
    cancelButtonTitle: string;
    takePhotoButtonTitle: string;
    chooseFromLibraryButtonTitle: string;
    mediaType: 'photo';
    /** If true, the result doesn't contain the picture's bytes. */
    noData: boolean;
    storageOptions: { skipBackup: boolean; path: string };
    permissionDenied: { title: string; text: string; reTryTitle: string; okTitle: string };
  }

  interface ImagePicker {
    /**
     * Lets the user choose a photo and crop it. Rejects if they choose none, and with the `code`
     * "unreadable" if the photo can't be read.
     */
    pickPhoto(crop: PhotoCrop): Promise<{ path: string }>;
    /**
     * Lets the user take or choose a photo. Resolves with null if they cancel; after a failure,
     * rejects with a text.
     */
    showImagePicker(choice: ImageChoice): Promise<PickedImage | null>;
    /** Saves a picture that the app has made to the photo library. */
    savePhoto(uri: string): Promise<void>;
  }

  interface ResizedImage {
    uri: string;
    path: string;
    /** The size of the file in bytes. */
    size: number;
    width: number;
    height: number;
  }

  interface ImageResizer {
    /**
     * Scales a picture down to the given size, in a new file; never enlarges it. Quality is from 0
     * to 100.
     */
    resize(
      uri: string,
      maxWidth: number,
      maxHeight: number,
      format: 'JPEG' | 'PNG',
      quality: number,
    ): Promise<ResizedImage>;
  }

  interface Analytics {
    setUserId(id: string): Promise<void>;
    setUserProperties(properties: Record<string, string>): Promise<void>;
    logScreenView(event: { screen_name: string }): Promise<void>;
    logSignUp(event: { method: string }): Promise<void>;
    logLogin(event: { method: string }): Promise<void>;
    logShare(event: { content_type: string; item_id: string; method: string }): Promise<void>;
    logEvent(name: string, parameters: Record<string, unknown>): Promise<void>;
  }
}
