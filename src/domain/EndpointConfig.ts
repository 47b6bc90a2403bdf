import { buildSettings } from '@/platform/buildSettings';
import type { IceServer } from './records/appConfig';

const stunServer = (uri: string): IceServer => ({ url: uri, urls: uri, credential: '', username: '' });

/** Where the backend is, and what stands until its app configuration says otherwise. */
export const EndpointConfig = {
  /** The version of the server's app configuration to ask for, not the app's own. */
  SERVER_CONFIG_VERSION: '2.8.0',
  API: buildSettings.api,
  SIGNALR: buildSettings.api,
  SIGNALING_SERVER: `${buildSettings.api}/hubs/webrtc-signalling`,
  ICE_SERVERS: [
    stunServer(`stun:${buildSettings.stunHost}:443?transport=udp`),
    stunServer(`stun:${buildSettings.publicStunHost}:19305`),
  ],
  DEFAULT_HOLE_TOPOGRAPHY_IMAGE: `${buildSettings.assets}/hole_topography/flat.jpg`,
  DEFAULT_PREFIX_URL_FOR_RTMP_STREAM:
    buildSettings.watchStreamPrefix ||
    `rtmps://${buildSettings.watchStreamHost}:443/live_3fa1d07b-5d4e-4b8a-a6d3-1e9f0c7b2a54`,
};
