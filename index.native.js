// Entry point of the app on phones. These two packages must be imported before everything else.
import 'react-native-gesture-handler';
import 'react-native-get-random-values';
import './src/start';
