import { registerRootComponent } from 'expo';
import { FlatList, Image } from 'react-native';

const COUNT = 200;

/** Pictures in two columns and nothing else: what scrolling through the client's courses is compared with. */
function PlainList() {
  const host = new URLSearchParams(location.search).get('pictures');
  return (
    <FlatList
      data={Array.from({ length: COUNT }, (_, i) => `${host}/pictures/course/green-${i}.png`)}
      numColumns={2}
      keyExtractor={(uri) => uri}
      style={{ height: '100vh' as never }}
      renderItem={({ item }) => (
        <Image source={{ uri: item }} resizeMode="contain" style={{ width: '50%', height: 202 }} />
      )}
    />
  );
}

registerRootComponent(PlainList);
