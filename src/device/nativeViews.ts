import {
  type ImageStyle,
  type NativeSyntheticEvent,
  requireNativeComponent,
  type StyleProp,
  type ViewProps,
} from 'react-native';

interface NetworkImageProps {
  /** `defaultSource` names a picture of the native part, shown until and unless the other loads. */
  source: { url?: string; defaultSource?: string };
  resizeMode: 'cover';
  style?: StyleProp<ImageStyle>;
}

export const KVImageView = requireNativeComponent<NetworkImageProps>('KVImageView');

interface IconProps {
  style?: StyleProp<ImageStyle>;
}

/** An exchange's icon, by its id. */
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
  /** Shares its cookies with the system's browser and takes those of other sites. */
  sharedCookies?: boolean;
  /** Progress runs from 0 to 1. */
  onLoadProgress?: (event: NativeSyntheticEvent<{ progress: number; title?: string }>) => void;
  onNavigationStateChange?: (event: NativeSyntheticEvent<WebNavigationState>) => void;
}

export const KVWebView = requireNativeComponent<WebViewProps>('KVWebView');

/** A clip of the app, as an import gives it, or a video elsewhere. */
export type VideoSource = string | number | { uri: string };

interface VideoViewProps extends ViewProps {
  source: VideoSource;
  onError?: (event: NativeSyntheticEvent<{ error: unknown }>) => void;
}

/** Fits the video inside the view and shows the platform's own controls. */
export const KVVideoView = requireNativeComponent<VideoViewProps>('KVVideoView');

interface ScannerViewProps extends ViewProps {
  /** Comes again and again while a code is in sight. */
  onReadCode?: (event: NativeSyntheticEvent<{ data: string }>) => void;
  /** There will be no picture: the user refuses it, or no camera can be used. */
  onFailure?: (event: NativeSyntheticEvent<{ reason: 'refused' | 'absent' }>) => void;
}

/** The camera's picture, searched for QR codes. It asks for the permission itself; its light is off. */
export const KVScannerView = requireNativeComponent<ScannerViewProps>('KVScannerView');

interface BlurViewProps extends ViewProps {
  radius: number;
  dark: boolean;
}

/** Blurs what lies behind it. */
export const KVBlurView = requireNativeComponent<BlurViewProps>('KVBlurView');
