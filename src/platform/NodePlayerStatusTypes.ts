/** What a player of live streams reports, as its code. */
export enum NodePlayerStatusTypes {
  Connecting = 1000,
  Connection_Success = 1001,
  Connection_Failed_Reconnecting = 1002,
  Reconnect_Started = 1003,
  End_Playback = 1004,
  Bad_Network_Reconnecting = 1005,
  Network_Timeout_Reconnecting = 1006,
  Buffer_Empty = 1100,
  Buffering = 1101,
  Buffered_Playing = 1102,
  Unpublish_Reconnect = 1103,
  Dimensions_Received = 1104,
}
