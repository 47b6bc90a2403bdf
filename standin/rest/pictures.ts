/*
 * Answers requests for live video, drawn PNG pictures and two animations. The picture routes meet
 * in one helper that draws by kind and name, so a path the client fixes only has to settle the
 * kind. The live route passes streams a callback into rounds for the same camera.
 */
import { boxAnimation } from '../pictures/boxAnimation';
import { drawPicture } from '../pictures/drawPicture';
import { fireworksAnimation } from '../pictures/fireworksAnimation';
import { open, Problem, Reply, type Routes } from '../server/router';

async function picture(kind: string, name: string) {
  // The name arrives with its file ending, so map.png is drawn as map. Only the last ending goes:
  // a.b.png becomes a.b.
  const drawn = await drawPicture(kind, name.replace(/\.\w+$/, ''));
  if (!drawn) throw new Problem(404, 'There is no such picture.');
  return new Reply(200, drawn, { 'Content-Type': 'image/png', 'Cache-Control': 'public, max-age=86400' });
}

export const pictureRoutes: Routes = {
  'GET /live/:camera': open(
    ({ backend: { streams, rounds }, params: { camera = '' } }) =>
      new Reply(
        200,
        streams.open(camera, () => rounds.lookLive(camera)),
        { 'Content-Type': 'video/x-flv' },
      ),
  ),
  'GET /pictures/:kind/:name': open(({ params: { kind = '', name = '' } }) => picture(kind, name)),
  'GET /animations/fireworks.json': open(() => fireworksAnimation()),
  'GET /animations/prize-box.json': open(() => boxAnimation()),
  // These the client names itself.
  'GET /app-assets/:name': open(({ params: { name = '' } }) => picture('mode', name)),
  'GET /leagues/prize_pool_bg.png': open(() => picture('promo', 'prize-pool')),
  'GET /prize_images/:name': open(({ params: { name = '' } }) => picture('prize', name)),
  'GET /hole_topography/:name': open(({ params: { name = '' } }) => picture('topography', name)),
};
