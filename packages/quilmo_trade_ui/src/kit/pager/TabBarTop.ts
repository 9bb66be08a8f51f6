/** The tab bar for the `tabBar` property of a top-tab navigator. */
export { MaterialTopTabBar as TabBarTop } from '@react-navigation/material-top-tabs';
