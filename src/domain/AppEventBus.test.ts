/*
 * Checks how the event bus delivers, how subscriptions end and what the logger writes. The bus is
 * one shared object, so each test ends its own subscriptions, and console spies are restored for
 * the tests that follow.
 */
import { AppEventBus, HoleHubEventType, NetworkChangeEventType } from './AppEventBus';
import { ZbqLogger } from './ZbqLogger';

const topic = HoleHubEventType.broadcastXPosition;

test('a failing handler hurts neither the others nor the publisher', () => {
  const logged = jest.spyOn(console, 'error').mockImplementation(() => {});
  const heard: number[] = [];
  // The failing handler is registered first, so the second is reached only if the bus carries on
  // after the error.
  const stops = [
    AppEventBus.on(topic, () => {
      throw new Error('broken screen');
    }),
    AppEventBus.on(topic, (x) => heard.push(x)),
  ];
  AppEventBus.publish(topic, 4);
  expect(heard).toEqual([4]);
  expect(logged).toHaveBeenCalled();
  for (const stop of stops) stop();
  logged.mockRestore();
});

test('each subscription of one handler ends on its own', () => {
  const handler = jest.fn();
  const stopFirst = AppEventBus.on(topic, handler);
  const stopSecond = AppEventBus.on(topic, handler);
  stopFirst();
  // Ending the first subscription twice must not end the second one, although both have the same
  // handler.
  stopFirst();
  AppEventBus.publish(topic, 1);
  expect(handler).toHaveBeenCalledTimes(1);
  stopSecond();
  AppEventBus.publish(topic, 2);
  expect(handler).toHaveBeenCalledTimes(1);
});

test('whoever leaves or comes while an event is delivered does not hear it', () => {
  const leaving = jest.fn();
  const coming = jest.fn();
  const stops = [
    AppEventBus.on(NetworkChangeEventType.onChange, () => {
      // `stopLeaving` is declared further down, which works because this handler first runs on
      // publish.
      stopLeaving();
      stops.push(AppEventBus.on(NetworkChangeEventType.onChange, coming));
    }),
  ];
  const stopLeaving = AppEventBus.on(NetworkChangeEventType.onChange, leaving);
  AppEventBus.publish(NetworkChangeEventType.onChange);
  // `leaving` was still in the list being delivered, so it is silent only because the bus checks
  // for ended subscriptions.
  expect(leaving).not.toHaveBeenCalled();
  expect(coming).not.toHaveBeenCalled();
  for (const stop of stops) stop();
});

test('the logger writes errors only, and none of their requests', () => {
  const output = jest.spyOn(console, 'error').mockImplementation(() => {});
  const quiet = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const log = new ZbqLogger('Hub');
  const config = { headers: { Authorization: 'Bearer secret' } };
  // The header hangs on the error twice, and the context passed to the logger below carries it
  // again.
  const refused = Object.assign(new Error('status 401'), { config, response: { config } });

  log.warn('not yet');
  log.error('refused', refused, { error: refused, ...config });
  expect(quiet).not.toHaveBeenCalled();
  expect(output.mock.calls[0]?.slice(0, 2)).toEqual(['Hub : ', 'refused']);
  // JSON leaves out an Error's own message, so finding the status shows that the logger wrote it
  // as plain data.
  const written = JSON.stringify(output.mock.calls);
  expect(written).toContain('status 401');
  expect(written).not.toContain('secret');
  output.mockRestore();
  quiet.mockRestore();
});
