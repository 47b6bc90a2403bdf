import { Group, LinearGradient, Path, Rect, vec } from '@shopify/react-native-skia';
import { Image } from 'expo-image';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Course } from '@/domain/records/course';
import { LuckiestGuy, MyColors } from '@/domain/Theme';
import { Drawing } from '@/ui/Drawing';
import { MyText } from '@/ui/MyText';
import { polygon } from '@/ui/polygon';

const EDGE = [MyColors.darkOrange, 'orange', MyColors.darkOrange];
const NOTCH_HEIGHT = 55;

type Props = {
  width: number;
  height: number;
  courseTitle: string;
  courses: Course[];
  notch: boolean;
};

/** The match's courses in their order, on a banner that hangs from the top edge. */
export const CoursesDisplay = memo(function CoursesDisplay({
  width: w,
  height: h,
  courseTitle,
  courses,
  notch,
}: Props) {
  const depth = notch ? h + NOTCH_HEIGHT : h;
  const [side, middle] = [0.26 * depth, 0.305 * depth];
  const edge = `M-5 ${side}L${w / 2} ${middle}L${w + 5} ${side}`;
  const column = w / courses.length;
  return (
    <View style={{ width: w, height: middle + 5 }}>
      <Drawing style={StyleSheet.absoluteFill}>
        <Group clip={polygon([-5, side], [w / 2, middle], [w + 5, side], [w + 5, 0], [-5, 0])}>
          {courses.map((course, index) => (
            <Rect key={course.id} x={index * column} y={0} width={column} height={h}>
              <LinearGradient
                start={vec(0, 0)}
                end={vec(0, 2.5 * h)}
                colors={[
                  course.topGradientValue || MyColors.orange,
                  course.bottomGradientValue || MyColors.darkOrange,
                ]}
              />
            </Rect>
          ))}
        </Group>
        <Path path={edge} style="stroke" strokeWidth={10} color={MyColors.black} />
        <Path path={edge} style="stroke" strokeWidth={7}>
          <LinearGradient start={vec(0, 0)} end={vec(w, 0)} colors={EDGE} />
        </Path>
      </Drawing>
      <View style={[styles.content, { top: notch ? 60 : 25, width: w, height: h / 4 }]}>
        <MyText
          numberOfLines={1}
          adjustsFontSizeToFit
          maxScale={1}
          accessibilityRole="header"
          style={[
            styles.title,
            { width: w / 2, fontSize: Math.min(50, h / 15), lineHeight: Math.min(54, h / 14) },
          ]}
        >
          {courseTitle}
        </MyText>
        <View style={styles.row}>
          {courses.map(({ id, displayName, profileImageUrl }, index) => (
            <View
              key={id}
              accessible
              accessibilityLabel={`${index + 1} ${displayName ?? ''}`}
              style={styles.column}
            >
              <Image
                source={profileImageUrl}
                contentFit="contain"
                style={{ width: '100%', height: h / 10 }}
              />
              <View style={styles.disc}>
                <MyText maxScale={1} style={styles.number}>
                  {index + 1}
                </MyText>
              </View>
            </View>
          ))}
        </View>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  content: { position: 'absolute', alignItems: 'center' },
  title: {
    color: MyColors.white,
    fontFamily: LuckiestGuy,
    textAlign: 'center',
    textShadowColor: MyColors.black,
    textShadowOffset: { width: 0, height: 3 },
    textShadowRadius: 2,
  },
  row: { flexDirection: 'row', width: '100%' },
  column: { flex: 1, alignItems: 'center' },
  disc: {
    position: 'absolute',
    // Higher up it would cover the course's name, which stands at the foot of the picture.
    bottom: -27,
    alignItems: 'center',
    justifyContent: 'center',
    width: 30,
    height: 30,
    borderWidth: 2,
    borderColor: MyColors.greenPressed,
    borderRadius: 15,
    backgroundColor: MyColors.green,
  },
  number: { color: MyColors.white, fontFamily: LuckiestGuy, fontSize: 19 },
});
