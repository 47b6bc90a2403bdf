/*
 * Runs the real crash reports against a mocked Bugsnag and puts a breadcrumb through the callback
 * given to `start`.
 */
import Bugsnag from '@bugsnag/react-native';

jest.mock('@bugsnag/react-native', () => ({ start: jest.fn() }));
jest.mock('./buildSettings', () => ({ buildSettings: { bugsnagApiKey: 'key' } }));

test('crash reports name the requests before a crash without their query', () => {
  const { crashReports } = jest.requireActual<typeof import('./crashReports')>('./crashReports');
  crashReports.start();
  const settings = jest.mocked(Bugsnag.start).mock.calls[0]?.[0];
  const breadcrumb = { metadata: { status: 200, url: 'https://host/users?userId=ann&token=secret' } };
  // The option may be one callback or a list, hence `flat`; they change the breadcrumb in place.
  for (const callback of [settings && typeof settings === 'object' ? settings.onBreadcrumb : []].flat())
    callback?.(breadcrumb as never);
  expect(breadcrumb.metadata).toEqual({ status: 200, url: 'https://host/users' });
});
