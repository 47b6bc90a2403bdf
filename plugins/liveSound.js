const { withAppDelegate, withMainApplication } = require('expo/config-plugins');
const insertLines = require('./insertLines');

/** Live video sounds as the game does, from the speaker and beside the player's music. Its library expects a call. */
module.exports = (config) => {
  withMainApplication(config, (mod) => {
    insertLines(mod.modResults, 'live-sound-import', /^import android\.app\.Application/, [
      'import android.media.AudioAttributes',
      'import com.oney.WebRTCModule.WebRTCModuleOptions',
      'import org.webrtc.audio.JavaAudioDeviceModule',
    ]);
    insertLines(mod.modResults, 'live-sound', /loadReactNative\(this\)/, [
      '    WebRTCModuleOptions.getInstance().audioDeviceModule = JavaAudioDeviceModule.builder(this)',
      '      .setAudioAttributes(AudioAttributes.Builder().setUsage(AudioAttributes.USAGE_GAME).build())',
      '      .setEnableVolumeLogger(false)',
      '      .createAudioDeviceModule()',
    ]);
    return mod;
  });

  withAppDelegate(config, (mod) => {
    insertLines(mod.modResults, 'live-sound-import', /^import React$/, [
      'import AVFoundation',
      'import WebRTC',
    ]);
    insertLines(mod.modResults, 'live-sound', /let delegate = ReactNativeDelegate\(\)/, [
      '    let liveSound = RTCAudioSessionConfiguration.webRTC()',
      '    liveSound.mode = AVAudioSession.Mode.videoChat.rawValue',
      '    liveSound.categoryOptions = [.defaultToSpeaker, .mixWithOthers, .allowBluetoothA2DP]',
      // During live video an iPhone takes itself to be recording, and would give no haptics.
      '    try? AVAudioSession.sharedInstance().setAllowHapticsAndSystemSoundsDuringRecording(true)',
    ]);
    return mod;
  });
  return config;
};
