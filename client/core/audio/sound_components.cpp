/*
 * Turns clicks, toggle changes, the start of a popup and the enabling of an object into calls to
 * the audio manager. The click and popup components look up the shared manager at each sound,
 * while SceneObjectEnabledSound uses the one it took when it was created.
 */
#include "client/core/audio/sound_components.h"

#include "client/core/audio/audio_manager.h"
#include "client/core/utils/engine/application_facade.h"
#include "engine/log/engine_log.h"
#include "engine/scene/game_object.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"

template class qs::KnownComponent<qs::audio::ButtonClickSound>;
template class qs::KnownComponent<qs::audio::ToggleClickSound>;
template class qs::KnownComponent<qs::audio::PopupOpenSound>;
template class qs::KnownComponent<qs::audio::SceneObjectEnabledSound>;

namespace qs::audio {
namespace {

void PlayOrWarn(const Component& component, const std::shared_ptr<AudioConfig>& sound) {
  if (sound) {
    SharedAudioManager().Play(sound);
  } else {
    WriteToEngineLog(LogKind::Warning,
                     "[" + component.GetComponentType().Name() + "] AudioConfig is null - " + component.Name());
  }
}

}  // namespace

// On an object without a button nothing is subscribed, and the component stays silent without a
// warning.
void ButtonClickSound::OnStart() {
  if (auto* button = Owner().Get<Button>()) button->Clicked += {this, &ButtonClickSound::OnClicked};
}

void ButtonClickSound::OnClicked() { PlayOrWarn(*this, Sound); }

void ToggleClickSound::OnStart() {
  if (auto* toggle = Owner().Get<Toggle>()) toggle->Changed += {this, &ToggleClickSound::OnChanged};
}

// Either sound may be missing, and a null one goes to the manager without a warning, unlike in
// PlayOrWarn.
void ToggleClickSound::OnChanged(bool isOn) { SharedAudioManager().Play(isOn ? OnSound : OffSound); }

void PopupOpenSound::OnStart() { PlayOrWarn(*this, Sound); }

void SceneObjectEnabledSound::OnCreated() { _audioManager = utils::ApplicationFacade::Instance().AudioManager; }

void SceneObjectEnabledSound::OnEnabled() {
  if (!AudioClipSettings || !_audioManager) return;
  _audioManager->Play(AudioClipSettings);
  // The fade begins right after the start: with LoopForTime 3 the loop is at half volume after 1.5
  // seconds and ends after 3.
  if (AudioClipSettings->Loop && LoopForTime > 0) _audioManager->Stop(AudioClipSettings->PlayingPath(), *LoopForTime);
}

void SceneObjectEnabledSound::OnDisabled() {
  if (!AudioClipSettings || !_audioManager || !StopSoundOnDisable) return;
  _audioManager->Stop(AudioClipSettings->PlayingPath(), *DisableFadeTime);
}

}  // namespace qs::audio
