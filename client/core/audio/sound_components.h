#pragma once

#include <memory>

#include "client/core/audio/audio_config.h"
#include "engine/scene/component.h"

// Components that templates add to play a sound without any code.
namespace qs::audio {

class IAudioManager;

// Plays at each click of the button on the same object.
class ButtonClickSound final : public Component {
 public:
  Asset<AudioConfig> Sound{"Sound", Presence::Optional};

 private:
  void OnStart() override;
  void OnClicked();
};

// Plays at each change of the toggle on the same object.
class ToggleClickSound final : public Component {
 public:
  Asset<AudioConfig> OnSound{"OnSound", Presence::Optional};
  Asset<AudioConfig> OffSound{"OffSound", Presence::Optional};

 private:
  void OnStart() override;
  void OnChanged(bool isOn);
};

// Plays once, before its first frame.
class PopupOpenSound final : public Component {
 public:
  Asset<AudioConfig> Sound{"Sound", Presence::Optional};

 private:
  void OnStart() override;
};

// Plays each time its object is enabled.
class SceneObjectEnabledSound final : public Component {
 public:
  Asset<AudioConfig> AudioClipSettings{"AudioClipSettings", Presence::Optional};
  Setting<float> LoopForTime{"loopForTime"};  // a loop fades out over these seconds from its start; 0: it continues
  Setting<bool> StopSoundOnDisable{"_stopSoundOnDisable"};
  Setting<float> DisableFadeTime{"_disableFadeTime"};

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  std::shared_ptr<IAudioManager> _audioManager;  // kept, because the facade is cleared before the scene is destroyed
};

}  // namespace qs::audio
