#pragma once

#include <string>

#include "client/core/audio/audio_config.h"
#include "engine/scene/component.h"

namespace qs::audio {

// Starts a screen's background music when the screen starts.
class IdleMusicPlayer final : public Component {
 public:
  Asset<AudioConfig> MusicClip{"_musicClip", Presence::Optional};
  FieldList<Asset<AudioConfig>> MusicClips{"MusicClips"};  // the first one is used if MusicClip is empty

  // Does nothing if the music is already playing.
  void Play();

 private:
  void OnStart() override { Play(); }
};

// Fades out the music of a group when the screen starts.
class IdleMusicStop final : public Component {
 public:
  Setting<std::string> StopMusicGroupId{"_stopMusicGroupId"};
  Setting<bool> DoNotStopMusicOnStart{"_doNotStopMusicOnStart"};

  void Stop();

 private:
  void OnStart() override;
};

}  // namespace qs::audio
