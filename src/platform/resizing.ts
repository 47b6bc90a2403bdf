import { LinearTransition } from 'react-native-reanimated';

/** How something moves to a new size and place. */
export const resizing: LinearTransition | undefined = LinearTransition.springify()
  .mass(1)
  .damping(28)
  .stiffness(750);
