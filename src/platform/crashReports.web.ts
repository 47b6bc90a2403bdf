import type { CrashReports } from './crashReports';
import { simulated } from './simulatedDevice';

export const crashReports: CrashReports = {
  start: () => simulated.record('crashReports.start'),
  setUser: (user) => simulated.record('crashReports.setUser', user),
  // Errors lose their message on the way out of the page.
  notify: (error, details) => simulated.record('crashReports.notify', error.message, details),
};
