module.exports = {
  presets: ['module:@react-native/babel-preset'],
  plugins: [
    // intl-messageformat ships static blocks, which Hermes does not read.
    '@babel/plugin-transform-class-static-block',
    'react-native-worklets/plugin',
  ],
};
