import { ScreenSuspense } from '../navigation/ScreenSuspense';

/** The page of a main tab. Phones hide the tabs that aren't selected by themselves. */
export const MainTabScene = ScreenSuspense;
