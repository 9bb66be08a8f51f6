import {
  type ImageStyle,
  type NativeSyntheticEvent,
  requireNativeComponent,
  type StyleProp,
  type ViewProps,
} from 'react-native';

interface NetworkImageProps {
  /**
   * The picture to show. `defaultSource` names a built-in picture, which is shown until `url` has
   * loaded, and if it fails to load.
   */
  source: { url?: string; defaultSource?: string };
  resizeMode: 'cover';
  style?: StyleProp<ImageStyle>;
}

export const KVImageView = requireNativeComponent<NetworkImageProps>('KVImageView');

interface IconProps {
  style?: StyleProp<ImageStyle>;
}

/** The icon of an exchange; `name` is the exchange's id. */
export const MarketIcon = requireNativeComponent<IconProps & { name: string }>('MarketIcon');

export const CoinIcon = requireNativeComponent<
  IconProps & { coin: { name: string; fullName?: string } }
>('CoinIcon');

export interface WebNavigationState {
  url: string;
  title?: string;
  loading?: boolean;
}

interface WebViewProps extends ViewProps {
  url: string;
  /**
   * If true, the page shares cookies with the system's browser, and other sites may set cookies.
   */
  sharedCookies?: boolean;
  /** Called while the page loads. `progress` runs from 0 to 1. */
  onLoadProgress?: (event: NativeSyntheticEvent<{ progress: number; title?: string }>) => void;
  onNavigationStateChange?: (event: NativeSyntheticEvent<WebNavigationState>) => void;
}

export const KVWebView = requireNativeComponent<WebViewProps>('KVWebView');

/** An imported clip of the app (a string or a number), or the address of another video. */
export type VideoSource = string | number | { uri: string };

interface VideoViewProps extends ViewProps {
  source: VideoSource;
  onError?: (event: NativeSyntheticEvent<{ error: unknown }>) => void;
}

/** Fits the video inside the view and shows the platform's own controls. */
export const KVVideoView = requireNativeComponent<VideoViewProps>('KVVideoView');

interface ScannerViewProps extends ViewProps {
  /** Called repeatedly while a QR code is in view. */
  onReadCode?: (event: NativeSyntheticEvent<{ data: string }>) => void;
  /**
   * Called when the camera can't be used: the user refused the permission, or there is no camera.
   */
  onFailure?: (event: NativeSyntheticEvent<{ reason: 'refused' | 'absent' }>) => void;
}

/**
 * Shows the camera's picture and reads QR codes. The view asks for the camera permission itself,
 * and leaves the light off.
 */
export const KVScannerView = requireNativeComponent<ScannerViewProps>('KVScannerView');

interface BlurViewProps extends ViewProps {
  radius: number;
  dark: boolean;
}

export const KVBlurView = requireNativeComponent<BlurViewProps>('KVBlurView');
