import { rest } from './rest';

export const ServerConfigAPI = {
  /** Length of the hole queue from which players are offered a notification. */
  GetReservationNotificationQueuePosition: () => rest.get<number>('/serverconfig/reserve-que-pos'),
};
