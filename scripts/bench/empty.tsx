import { registerRootComponent } from 'expo';
import { Text } from 'react-native';

/** The least that the toolkit can show: what the client's own start-up is compared with. */
registerRootComponent(() => <Text>ready</Text>);
