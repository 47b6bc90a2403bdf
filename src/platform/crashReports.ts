import Bugsnag from '@bugsnag/react-native';
import { buildSettings } from './buildSettings';
import { harmless } from './harmless';

export type CrashReportDetails = {
  context: string;
  severity?: 'error' | 'warning' | 'info';
  /** Named sections of further facts. Put errors through errorRecord first: they may hold tokens. */
  metadata?: Readonly<Record<string, Readonly<Record<string, unknown>>>>;
};

export type CrashReports = {
  start(): void;
  setUser(user: { id: string; username?: string | null }): void;
  notify(error: Error, details: CrashReportDetails): void;
};

const service: CrashReports = {
  start: () =>
    void Bugsnag.start({
      // The query of a request can say who asked for what.
      onBreadcrumb({ metadata }) {
        if (typeof metadata.url === 'string') metadata.url = metadata.url.replace(/\?.*/s, '');
      },
    }),
  setUser: ({ id, username }) => Bugsnag.setUser(id, undefined, username),
  notify: (error, { context, severity = 'error', metadata = {} }) =>
    Bugsnag.notify(error, (event) => {
      event.context = context;
      event.severity = severity;
      for (const [section, values] of Object.entries(metadata)) event.addMetadata(section, values);
    }),
};

const off: CrashReports = { start() {}, setUser() {}, notify() {} };

export const crashReports = buildSettings.bugsnagApiKey ? harmless(service, off) : off;
