import { drawPicture } from '../pictures/drawPicture';
import { liveStream } from '../pictures/liveStream';
import { open, Problem, Reply, type Routes } from '../server/router';

export const pictureRoutes: Routes = {
  'GET /live/:camera': open(() => new Reply(200, liveStream(), { 'Content-Type': 'video/x-flv' })),
  'GET /pictures/:kind/:name': open(async ({ params: { kind = '', name = '' } }) => {
    const picture = await drawPicture(kind, name.replace(/\.png$/, ''));
    if (!picture) throw new Problem(404, 'There is no such picture.');
    return new Reply(200, picture, { 'Content-Type': 'image/png', 'Cache-Control': 'public, max-age=86400' });
  }),
};
