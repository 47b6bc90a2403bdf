import { calculateControlPosition, sizeBelowBall } from './calculateControlPosition';

const at = (width: number, height: number) => ({ x: 0, y: 0, width, height });
const beforeLayout = {
  x: 183,
  y: 427,
  width: 100,
  height: 129,
  circleDiameter: 50,
  circleBorderWidth: 4,
  bottom: 640,
};

test.each([
  ['a fitting view', at(360, 640), 0.5625, { x: 180, y: 320, width: 100.8, height: 128, circle: 50 }],
  ['a wider view', at(400, 640), 0.525, { x: 200, y: 320, width: 100.8, height: 128, circle: 50 }],
  ['a taller view', at(360, 640), 0.6625, { x: 180, y: 304, width: 100.8, height: 115.2, circle: 45 }],
  ['a tablet’s view', at(1200, 800), 0.5625, { x: 600, y: 400, width: 168, height: 160, circle: 104.2 }],
])('%s places the ball’s control', (_case, layout, ratio, { circle, ...place }) => {
  const position = calculateControlPosition(layout, 0.5, 0.5, ratio);
  for (const [key, value] of Object.entries(place)) {
    expect(position[key as keyof typeof place]).toBeCloseTo(value, 1);
  }
  expect(position.circleDiameter).toBeCloseTo(circle, 1);
});

test.each([
  ['no layout', undefined, 0.5],
  ['an empty layout', at(0, 0), 0.5],
  ['an unknown place', at(360, 640), null],
])('%s gives the usual place', (_case, layout, x) => {
  expect(calculateControlPosition(layout, x, 0.5, 0.5625)).toEqual(beforeLayout);
});

test.each([
  ['a tall phone', at(390, 763), 844, 0.73, 170],
  ['a phone of 16:9', at(360, 568), 640, 0.73, 124],
  ['a ball near the edge', at(360, 568), 640, 0.85, 90],
])('the gauge ends below the ball on %s', (_case, layout, windowHeight, y, size) => {
  const ball = calculateControlPosition(layout, 0.5, y, 0.5625);
  expect(sizeBelowBall(ball, windowHeight, 130)).toBeCloseTo(size, 0);
});
