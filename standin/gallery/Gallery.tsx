import { Text, View } from 'react-native';

export function Gallery() {
  return (
    <View>
      <Text>Gallery</Text>
    </View>
  );
}
