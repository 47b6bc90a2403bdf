import {
  CourseAttributesLocal as Attribute,
  ControlsTypeLocal,
  CourseStatusEnum,
  PuttRobotStatusEnum,
  RobotTypeLocal,
  TimeBonusTypeLocal,
  UserCurrencyTypeLocal,
} from '@/domain/LocalEnums';
import type { CourseAggregate } from '@/domain/records/course';
import { PICTURE } from '../hole/green';
import { TEE } from '../round/greens';
import { DAY, HOUR, MINUTE } from '../server/Clock';
import type { Tools } from './buildWorld';
import { guid } from './guid';
import { playerNames } from './players';
import { GOLD_TICKET, type PrizeName, prizeId, TICKET, ticketPrize, tokens } from './prizes';
import { addTournament } from './tournaments';
import type { World } from './World';

type Plan = {
  name: string;
  about: string;
  colours: [string, string];
  kinds: Attribute[];
  holes: string[];
  /** Tokens for a round; 0 takes a free play. */
  fee: number;
  prize?: PrizeName;
  queued?: number;
  watching?: number;
  more?: Partial<CourseAggregate>;
};

const TABS: Record<string, Plan[]> = {
  Featured: [
    {
      name: 'Sunny Meadow',
      about:
        'A gentle green to start the day on. Straight lines, soft slopes and plenty of chances for an ace.',
      colours: ['#7ED957', '#1E8E5A'],
      kinds: [Attribute.Beginner, Attribute.InstantWin],
      holes: ['First Light', 'Daisy Bend'],
      fee: 0,
      prize: '500 Points',
      watching: 6,
    },
    {
      name: 'Lighthouse Cove',
      about: 'Sea air and a green that leans towards the water. Aim against the tide.',
      colours: ['#59C3F0', '#15548F'],
      kinds: [Attribute.InstantWin],
      holes: ['Low Tide', 'The Pier', 'Beacon'],
      fee: 5,
      prize: '$10 Gift Card',
      queued: 3,
      watching: 18,
    },
    {
      name: 'Bonsai Garden',
      about: 'Small, calm and exact. Every degree counts here.',
      colours: ['#E3809A', '#8E3B5E'],
      kinds: [Attribute.InstantWin, Attribute.Updated],
      holes: ['Raked Sand', 'Red Bridge'],
      fee: 5,
      prize: 'Golden Prize Box',
      watching: 4,
    },
    {
      name: 'Neon Nights',
      about: 'After sunset the green glows. A live host keeps the crowd awake.',
      colours: ['#A25BFF', '#2B1566'],
      kinds: [Attribute.LiveEvent, Attribute.InstantWin],
      holes: ['Switch On', 'Laser Line'],
      fee: 10,
      prize: 'Wireless Headphones',
      queued: 1,
      watching: 42,
      more: { hasLiveHost: true, hostDisplayName: 'Robin', hostId: guid('host:robin') },
    },
  ],
  Tournaments: [
    {
      name: 'Champions Hill',
      about: 'The longest putts of all greens. The best score of the week takes the headline prize.',
      colours: ['#E39A16', '#A84F12'],
      kinds: [Attribute.Tournament, Attribute.Champions],
      holes: ['Base Camp', 'The Ridge', 'Summit'],
      fee: 10,
      prize: 'Classic Putter',
      queued: 2,
      watching: 25,
      more: { minimumLevelRequired: 3 },
    },
    {
      name: 'Harvest Cup',
      about: 'Three holes between hay bales. Rounds are short, nerves are long.',
      colours: ['#EE8338', '#8A3A12'],
      kinds: [Attribute.Tournament],
      holes: ['Scarecrow', 'Haystack', 'Barn Door'],
      fee: 5,
      prize: '$50 Gift Card',
      watching: 9,
    },
    {
      name: 'Frozen Lake',
      about: 'A fast green under winter light. Less force than you think.',
      colours: ['#6FB8DE', '#2F6C9F'],
      kinds: [Attribute.Tournament],
      holes: ['Thin Ice', 'Snowdrift'],
      fee: 5,
      prize: 'Golf Cap',
      watching: 3,
    },
    {
      name: 'Desert Duel',
      about: 'Opens soon. Bring water.',
      colours: ['#D9A04E', '#A8552A'],
      kinds: [Attribute.Tournament],
      holes: ['Mirage', 'Oasis'],
      fee: 5,
      prize: '$10 Gift Card',
      more: { isLocked: true },
    },
  ],
  Practice: [
    {
      name: 'Backyard Green',
      about: 'Free to play, nothing to lose. Try every force from soft to silly.',
      colours: ['#9BE38B', '#3C7A3A'],
      kinds: [Attribute.Practice, Attribute.Beginner],
      holes: ['Porch'],
      fee: 0,
    },
    {
      name: 'Moonbase One',
      about: 'Craters left and right of the line. The ball does not float, sadly.',
      colours: ['#C9CED6', '#454B66'],
      kinds: [Attribute.Practice],
      holes: ['Crater', 'Airlock'],
      fee: 0,
      watching: 1,
    },
    {
      name: 'Ticket Trail',
      about: 'Holes that pay in prize-draw tickets.',
      colours: ['#6EE7C8', '#0E6E6E'],
      kinds: [Attribute.PrizeDraw],
      holes: ['Turnstile', 'Last Call'],
      fee: 5,
      watching: 7,
    },
    {
      name: 'Old Quarry',
      about: 'Closed for repairs: the robot needs a new wheel.',
      colours: ['#D9B48F', '#6B4A32'],
      kinds: [Attribute.Practice],
      holes: ['Rockfall'],
      fee: 0,
      more: { isMaintenanceMode: true },
    },
  ],
};

export const courseId = (name: string) => guid(`course:${name}`);

function addCourse(world: World, { clock, picture }: Tools, plan: Plan, displaySortOrder: number) {
  const id = courseId(plan.name);
  const robotId = guid(`robot:${plan.name}`);
  const slug = plan.name.toLowerCase().replaceAll(' ', '-');
  const isFree = plan.fee === 0;
  const price = isFree ? '1 Free Play' : `${plan.fee} Tokens`;
  world.courses[id] = {
    id,
    displayName: plan.name,
    description: plan.about,
    profileImageUrl: picture('course', slug),
    topGradientValue: plan.colours[0],
    bottomGradientValue: plan.colours[1],
    courseAttributes: plan.kinds,
    courseStatus: CourseStatusEnum.Open,
    displaySortOrder,
    coursePricingDTO: {
      currencyTypeToBeConsumed: isFree ? UserCurrencyTypeLocal.FreePlays : UserCurrencyTypeLocal.Tokens,
      currencyAmountToBeConsumed: isFree ? 1 : plan.fee,
      coursePricingDisplayText: price,
      playCostDisplayText: price,
    },
    isPrimaryCam: true,
    watchCameras: [{ id: guid(`camera:${plan.name}`), courseId: id, robotId, mediaProviderId: slug }],
    priorityQueueFee: 10,
    maxPriorityQueueLength: 3,
    minQueueLengthToJoinPriority: 2,
    ...(plan.more?.isLocked && { lockedUntilDate: clock.iso(2 * DAY) }),
    ...(plan.kinds.includes(Attribute.Updated) && {
      freshChangeStartDate: clock.iso(-DAY),
      freshChangeEndDate: clock.iso(3 * DAY),
    }),
    ...plan.more,
  };
  world.courseCrowds[id] = { queued: plan.queued ?? 0, watching: plan.watching ?? 0 };

  const holes = plan.holes.map((displayName, i) => {
    const hole = guid(`hole:${plan.name}:${i + 1}`);
    world.holes[hole] = {
      id: hole,
      holeNumber: i + 1,
      displayName,
      courseId: id,
      previewAssetUrls: [picture('topography', hole)],
      informationText: `Hole ${i + 1} of ${plan.name}. Sink the ball to score.`,
      maxPoints: 100 * (i + 1),
      maxTimeBonusPoints: 50,
      robotType: RobotTypeLocal.Putter,
      timeBonusType: TimeBonusTypeLocal.Linear,
      timeoutSeconds: 45,
      isRefundableBeforePutt: i === 0,
      imageRatioXY: PICTURE.width / PICTURE.height,
      aimControlConfig: { controlsType: ControlsTypeLocal.LeftRightArrows },
      forceControlConfig: { controlsType: ControlsTypeLocal.PowerMeterCrescent },
      actionControlConfig: {
        controlsType: ControlsTypeLocal.Circle,
        xPositionPercent: TEE.x,
        // On tall phones the client's ring lies a little lower than this.
        yPositionPercent: TEE.y - 0.008,
        scalingFactor: 1,
      },
      targetingGuideConfig: {
        controlsType: ControlsTypeLocal.AimLine,
        // Of the line's left edge.
        xPositionPercent: TEE.x - 0.005,
        // The line ends before the ball: the client counts from the top of a screen taller than the picture.
        yPositionPercent: TEE.y - 0.05,
        scalingFactor: 1,
      },
    };
    return hole;
  });
  world.robots[robotId] = { id: robotId, status: PuttRobotStatusEnum.Ready, holes };

  const prize = plan.prize && world.prizes[prizeId(plan.prize)];
  const paysTickets = plan.kinds.includes(Attribute.PrizeDraw);
  const prizeOf = (i: number) => {
    const isLast = i === holes.length - 1;
    if (paysTickets) return ticketPrize(isLast ? GOLD_TICKET : TICKET, picture);
    return isLast && prize ? prize : tokens(5 * (i + 1), picture);
  };
  if (paysTickets || plan.kinds.includes(Attribute.InstantWin)) {
    holes.forEach((holeId, i) => {
      const instantWin = guid(`instantwin:${holeId}`);
      world.instantWins[instantWin] = {
        id: instantWin,
        holeId,
        holeNumber: i + 1,
        isAvailable: true,
        awardCount: 0,
        userAwardLimit: paysTickets ? 0 : 1,
        prizeToAward: prizeOf(i),
      };
    });
  }
  if (plan.kinds.includes(Attribute.Tournament)) {
    const tournament = guid(`tournament:${plan.name}`);
    const { lockedUntilDate } = world.courses[id];
    const details = {
      id: tournament,
      startDate: lockedUntilDate ?? clock.iso(-3 * DAY),
      endDate: clock.iso(displaySortOrder === 2 ? 40 * MINUTE : 4 * DAY + 5 * HOUR),
      isCompleted: false,
      course: world.courses[id],
      prizes: [
        { startLeaderboardRank: 1, endLeaderboardRank: 1, prize },
        { startLeaderboardRank: 2, endLeaderboardRank: 5, prize: tokens(100, picture) },
        { startLeaderboardRank: 6, endLeaderboardRank: 20, prize: tokens(25, picture) },
      ],
    };
    addTournament(world, details, lockedUntilDate ? [] : playerNames.slice(0, 5));
  }
}

export function buildCourses(world: World, tools: Tools) {
  Object.entries(TABS).forEach(([displayName, plans], displayOrder) => {
    const id = guid(`tab:${displayName}`);
    plans.forEach((plan, i) => {
      addCourse(world, tools, plan, i + 1);
    });
    world.courseTabs[id] = {
      id,
      displayName,
      displayOrder,
      courseIds: plans.map((plan) => courseId(plan.name)),
    };
  });
  const host = Object.values(world.courses).find((course) => course.hasLiveHost);
  const camera = host?.watchCameras?.[0];
  if (camera) {
    const { id, mediaProviderId } = camera;
    world.appConfig.globalWatchCameraConfigs = [{ watchCameraId: id, mediaProviderId }];
  }
}
