import { View } from 'react-native';

/** The renderer of tests lays nothing out: from now on every view says that it lies here. */
export const layOut = () =>
  jest.spyOn(View.prototype, 'measureInWindow').mockImplementation((tell) => tell(10, 0, 350, 110));
