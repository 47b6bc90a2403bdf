import { atom } from 'jotai';
import { makeMutable, type SharedValue } from 'react-native-reanimated';
import { appStore } from '@/domain/atoms/appStore';

export const ToastIconType = {
  Success: 'success',
  Error: 'error',
  Info: 'info',
  Warning: 'warning',
} as const;
export type ToastIconType = (typeof ToastIconType)[keyof typeof ToastIconType];

type ToastRequest = {
  iconType: ToastIconType;
  message: string;
  color: string;
  /** How long the toast rests in view. */
  timeoutInMs: number;
};

/** `place` outlives the widget that draws the toast: a dialog that opens or closes takes it over in mid-motion. */
export type Toast = ToastRequest & { id: number; place: SharedValue<number | null> };

export const toastsAtom = atom<readonly Toast[]>([]);

let lastId = 0;

/** Raises a toast above everything. Callable from anywhere. */
export function showToastModal(request: ToastRequest) {
  lastId += 1;
  const toast: Toast = { ...request, id: lastId, place: makeMutable<number | null>(null) };
  appStore.set(toastsAtom, (toasts) => [...toasts, toast]);
  setTimeout(
    () => appStore.set(toastsAtom, (toasts) => toasts.filter(({ id }) => id !== toast.id)),
    request.timeoutInMs + 3000,
  );
}
