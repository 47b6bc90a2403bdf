import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { appConfigAtom, serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { defaultServerText } from '@/domain/defaultServerText';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { StorageHelper } from '@/services/storage';
import { fetchAllServerText } from '@/services/useGetServerText';
import { gone } from '../../../test/gone';
import { signInAs, startLiveBackend } from '../../../test/liveBackend';
import { openScreen } from '../../../test/openScreen';
import { until } from '../../../test/until';
import { SettingsModal } from '../SettingsModal';
import { ChangeLanguageModal } from './ChangeLanguageModal';

const patience = { timeout: 20_000 };
let live: Awaited<ReturnType<typeof startLiveBackend>>;
beforeAll(async () => {
  live = await startLiveBackend();
});
beforeEach(async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {}); // refused requests are logged
  live.backend.reset('demo');
  simulatedDevice.reset();
  appStore.set(serverTextDictAtom, defaultServerText);
  await signInAs(live);
});
afterEach(() => jest.restoreAllMocks());
afterAll(() => live.stop());

const find = (text: string) => waitFor(() => screen.getByText(text), patience);

describe('the sheet', () => {
  async function open() {
    const place = await openScreen(
      'Profile',
      () => null,
      ['Friends', 'SettingsModal', 'ContestRulesModal', 'ManageAccountScreen'],
      undefined,
      { SettingsModal },
    );
    place.go('Friends');
    place.go('SettingsModal');
    await find('Settings');
    return place;
  }

  test.each([
    ['a tap beside it, then a row', ['beside', 'Manage Account', 'Tournament Rules'], 'Friends'],
    ['two taps beside it', ['beside', 'beside'], 'Friends'],
    ['a row, then a tap beside it', ['Tournament Rules', 'beside'], 'ContestRulesModal'],
    ['a row that leaves at once', ['Manage Account', 'beside'], 'ManageAccountScreen'],
  ])('leaves once: %s', async (_case, presses, end) => {
    const { here, back } = await open();
    const targets = presses.map((name) =>
      name === 'beside'
        ? screen.getByTestId('panel-backdrop', { includeHiddenElements: true })
        : screen.getByText(name),
    );
    for (const target of targets) fireEvent.press(target);
    await until(() => here()?.name === end, end);
    if (end !== 'Friends') back();
    expect(here()?.name).toBe('Friends');
  });

  test('follows the permission that the player changes in the system settings', async () => {
    simulatedDevice.permission('notifications', 'granted');
    await open();
    const comeBack = () =>
      act(() => {
        simulatedDevice.appState('background');
        simulatedDevice.appState('active');
      });
    expect(screen.queryByText('Allow Notifications')).toBeNull();
    simulatedDevice.permission('notifications', 'blocked');
    comeBack();
    fireEvent.press(await find('Allow Notifications'));
    await find('Open Settings');
    simulatedDevice.permission('notifications', 'granted');
    comeBack();
    await gone(() => screen.queryByText('Open Settings'));
    expect(screen.queryByText('Allow Notifications')).toBeNull();
  });

  test('has the language only where the backend lets players change it', async () => {
    await open();
    expect(screen.queryByText('Change Language')).toBeNull();
    act(() => appStore.set(appConfigAtom, { allowUserLanguageChange: true }));
    screen.getByText('Change Language');
  });
});

describe('the language', () => {
  const show = (visible = true) => <ChangeLanguageModal visible={visible} onRequestClose={() => {}} />;
  const changes = () =>
    live.backend.log.since(0).filter((entry) => entry.kind === 'rest' && entry.path.includes('/languagecode'))
      .length;
  async function choose(language: string) {
    fireEvent.press(await find('English'));
    fireEvent.press(await find(language));
  }

  test('changes every text at once, though they fail to come at first, and is kept by the account', async () => {
    live.backend.rules.add({ method: 'GET', path: '^/server-text', status: 503, times: 1 });
    render(show());
    await find('English');
    fireEvent.press(screen.getByText('Submit'));
    await find('Please select your language');
    expect(changes()).toBe(0);
    await choose('German');
    fireEvent.press(screen.getByText('Submit'));
    await find('Geschafft!');
    expect(StorageHelper.getUser()?.languageCode).toBe('de');
    expect(changes()).toBe(1);
    await act(() => fetchAllServerText('en'));
    expect(appStore.get(serverTextDictAtom)).toEqual(defaultServerText);
  });

  test('a choice outlives the hidden sheet; an answer without a yes is a failure', async () => {
    live.backend.rules.add({ method: 'PUT', path: '/languagecode', body: false });
    render(show());
    await choose('German');
    screen.rerender(show(false));
    screen.rerender(show());
    screen.getByText('German');
    fireEvent.press(screen.getByText('Submit'));
    await find('There was error in updating your language.Please try again');
    screen.getByText('German');
  });
});
