import { DeviceEventEmitter, Dimensions } from 'react-native';

const { keyboard } = jest.requireActual<typeof import('./keyboard')>('./keyboard.ts');

test("Android's keyboard covers the system's bar, too, which its height leaves out", () => {
  const heard: number[] = [];
  const stop = keyboard.onChange((height) => heard.push(height));
  const screenY = Dimensions.get('screen').height - 300;
  DeviceEventEmitter.emit('keyboardDidShow', {
    endCoordinates: { screenX: 0, screenY, width: 400, height: 252 },
  });
  DeviceEventEmitter.emit('keyboardDidHide', {});
  stop();
  expect(heard).toEqual([300, 0]);
});
