import type {} from 'react-native';

declare module 'react-native' {
  interface TextInputChangeEventData {
    /** The selection after the change. React Native's types leave it out. */
    selection?: { start: number; end: number };
  }
}
