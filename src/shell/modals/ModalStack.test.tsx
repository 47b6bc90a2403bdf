import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { isSigningInAtom } from '@/domain/atoms/user';
import { ModalKeys } from '@/domain/NavScreenKeys';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { gone } from '../../../test/gone';
import { takesTaps } from '../../../test/takesTaps';
import { closeModal, openModal } from '../modalStack';
import { ModalStack } from './ModalStack';

jest.mock('../modals', () => {
  const { Text } = jest.requireActual('react-native');
  const modal = (key: string) => ({
    Component() {
      if (key === 'PromotionModal') throw new Error('broken');
      return <Text>{key}</Text>;
    },
    backdropOpacity: 0.5,
  });
  const known = Object.fromEntries(
    ['FreePlayModal', 'PrizeBoxModal', 'PromotionModal'].map((key) => [key, modal(key)]),
  );
  return { modals: known };
});
jest.setTimeout(60_000);

test('modals stack, close one by one, and keep the screen behind them from going back', async () => {
  render(<ModalStack />);
  expect(simulatedDevice.back()).toBe(false);
  act(() => openModal(ModalKeys.FreePlayModal));
  act(() => openModal(ModalKeys.PrizeBoxModal, { prizes: [] }));
  screen.getByText('PrizeBoxModal');
  expect(simulatedDevice.back()).toBe(true);

  act(() => closeModal(ModalKeys.PrizeBoxModal));
  await gone(() => screen.queryByText('PrizeBoxModal'));
  screen.getByText('FreePlayModal');
});

test('a broken modal can be closed', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  render(<ModalStack />);
  act(() => openModal(ModalKeys.PromotionModal, { eventPromo: { id: 'p' } }));
  fireEvent.press(await takesTaps(screen.getByRole('button', { name: 'Back' })));
  await gone(() => screen.queryByRole('button', { name: 'Back' }));
});

test('a late answer opens nothing over the sign-in', () => {
  render(<ModalStack />);
  appStore.set(isSigningInAtom, true);
  act(() => openModal(ModalKeys.PrizeBoxModal, { prizes: [] }));
  appStore.set(isSigningInAtom, false);
  expect(screen.queryByText('PrizeBoxModal')).toBeNull();
});
