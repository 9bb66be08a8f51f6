// react-native-web has no types of its own: it follows those of react-native.
declare module 'react-native-web' {
  export * from 'react-native';
}
