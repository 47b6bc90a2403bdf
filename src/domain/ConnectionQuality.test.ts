/*
 * Checks how single network readings are graded against two thresholds and how several grades
 * combine into the worst one.
 */
import {
  type Benchmarks,
  ConnectionQuality,
  combineGrades,
  gradeStatistic,
  type NetworkStatistic,
} from './ConnectionQuality';

const { Not_Connected, Unknown, Low, Medium, High } = ConnectionQuality;
const benchmarks: Record<NetworkStatistic, Benchmarks> = {
  rtt: { lowQuality: 300, goodQuality: 150 },
  jitter: { lowQuality: 30, goodQuality: 10 },
  packetLoss: { lowQuality: 1, goodQuality: 0.1 },
  frameRate: { lowQuality: 20, goodQuality: 25 },
};

// A reading equal to a threshold gets the better grade: rtt 150 is High and 300 is Medium. For
// frameRate higher is better, so 19.9 is Low.
test.each([
  ['rtt', [150, 151, 300, 301], [High, Medium, Medium, Low]],
  ['packetLoss', [0.1, 0.5, 1, 1.1], [High, Medium, Medium, Low]],
  ['frameRate', [25, 24.9, 20, 19.9], [High, Medium, Medium, Low]],
] as const)('%s', (statistic, values, grades) => {
  expect(values.map((value) => gradeStatistic(statistic, value, benchmarks[statistic]))).toEqual(grades);
});

// The last number counts the grades equal to the worst, two Lows in the first row. Unknown is
// passed over and adds no factor.
test.each([
  [[High, Low, Medium, Low], Low, 2],
  [[High, Unknown], High, 1],
  [[Low, Not_Connected], Not_Connected, 1],
  [[Unknown], Unknown, 0],
  [[], Unknown, 0],
])('the worst of %j counts', (grades, quality, deciding) => {
  const combined = combineGrades(grades.map((result) => ({ result })));
  expect([combined.quality, combined.factors.length]).toEqual([quality, deciding]);
});
