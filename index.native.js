// What a phone starts. The two imports must come before everything else.
import 'react-native-gesture-handler';
import 'react-native-get-random-values';
import './src/start';
