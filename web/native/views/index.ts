import { View } from 'react-native-web';
import { AutoTextView } from './AutoTextView';
import { CoinIcon, MarketIcon } from './icons';
import { KVBlurView } from './KVBlurView';
import { KVImageView } from './KVImageView';
import { KVScannerView } from './KVScannerView';
import { KVVideoView } from './KVVideoView';
import { KVWebView } from './KVWebView';
import { TradeSlider } from './TradeSlider';
import { TradingView } from './TradingView';

const views = {
  AutoTextView,
  CoinIcon,
  KVBlurView,
  KVImageView,
  KVScannerView,
  KVVideoView,
  KVWebView,
  MarketIcon,
  TradeSlider,
  TradingView,
  FullTradingView: TradingView,
};

const hasView = (name: string): name is keyof typeof views => Object.hasOwn(views, name);

/**
 * Returns the native part's view of this name. All views that aren't simulated are plain boxes:
 * "RNViewEx", for instance, only adds a shadow colour.
 */
export const requireNativeComponent = (name: string) => (hasView(name) ? views[name] : View);
