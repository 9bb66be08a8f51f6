/*
 * Stands in for the analytics and crash report services by writing to the shared `reports` object.
 * The two services keep separate user ids and properties there, so setting one leaves the other as
 * it is.
 */
import type { Analytics as AnalyticsService, NativeModulesStatic } from 'react-native';

/**
 * The reports that the app has made in this run. They are sent to no service, but tests read them.
 */
export interface Reports {
  events: { name: string; parameters: Record<string, unknown> }[];
  userId?: string;
  userProperties: Record<string, string>;
  crashUserId?: string;
  crashAttributes: Record<string, string>;
}

export const reports: Reports = { events: [], userProperties: {}, crashAttributes: {} };

/**
 * The event is in the list as soon as the call returns, even if the caller doesn't await the
 * promise.
 */
async function logEvent(name: string, parameters: Record<string, unknown>) {
  reports.events.push({ name, parameters });
}

export const Analytics: AnalyticsService = {
  async setUserId(id) {
    reports.userId = id;
  },
  async setUserProperties(properties) {
    // Merges: properties from earlier calls stay unless the new ones have the same name.
    Object.assign(reports.userProperties, properties);
  },
  logScreenView: (event) => logEvent('screen_view', event),
  logSignUp: (event) => logEvent('sign_up', event),
  logLogin: (event) => logEvent('login', event),
  logShare: (event) => logEvent('share', event),
  logEvent,
};

export const CrashReports: NativeModulesStatic['CrashReports'] = {
  async setUserId(id) {
    reports.crashUserId = id;
  },
  async setAttributes(attributes) {
    Object.assign(reports.crashAttributes, attributes);
  },
};
