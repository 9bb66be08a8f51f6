/** Takes what the top-tab navigator gives its bar. */
export { MaterialTopTabBar as TabBarTop } from '@react-navigation/material-top-tabs';
