/*
 * Lists a player's notifications and marks them read. An empty unread list is answered with 404,
 * not with an empty array.
 */
import { texts } from '../server/input';
import { Problem, type Routes } from '../server/router';
import { notificationsOf, unreadOf } from '../world/people';

export const notificationsRoutes: Routes = {
  'GET /notifications/unread': ({ backend, userId }) => {
    const unread = unreadOf(backend.world, userId);
    if (unread.length === 0) throw new Problem(404, 'Nothing is unread.');
    return unread;
  },
  'GET /notifications/recent/:type': ({ backend, params, query, userId }) => {
    // Without isRead both kinds are returned; a record lacking the flag counts as unread.
    const isRead = query.get('isRead');
    // A missing or zero limit means no limit.
    const limit = Number(query.get('limit')) || Infinity;
    return notificationsOf(backend.world, userId)
      .filter((one) => String(one.notificationType) === params.type)
      .filter((one) => isRead === null || String(one.isRead ?? false) === isRead)
      .reverse()
      .slice(0, limit);
  },
  'POST /notifications/mark-read': ({ backend, body, userId }) => {
    const ids = texts(body);
    for (const one of notificationsOf(backend.world, userId)) if (ids.includes(one.id)) one.isRead = true;
    return {};
  },
};
