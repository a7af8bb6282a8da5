/*
 * Puts two buttons on the screen, which play one sound each through the sound manager. The manager
 * gets its root object when the tool starts, so it has to exist by then.
 */
#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/media/screen_controls.h"
#include "client/features/script_rendering/media/tessaline_sound_manager.h"
#include "engine/scene/game_object.h"

namespace qs::script_rendering {

// Plays two sounds of one game.
class AudioTest final : public Component {
 private:
  void OnStart() override {
    if (auto* sounds = TessalineSoundManager::Instance()) sounds->Init(Owner().AddChild("PellacorSoundRoot"));
    ScreenControls controls(*this);
    controls.AddButton("Play1", {0, 200, 100, 100}, [] { Play(1167613714); });
    controls.AddButton("Play2", {100, 200, 100, 100}, [] { Play(1252194442); });
  }

  static void Play(std::uint32_t hash) {
    auto* sounds = TessalineSoundManager::Instance();
    // Both sounds use instance 1 and differ by their hash, which serves as sound and as clip.
    if (sounds) sounds->Process({.SoundHash = hash, .InstanceId = 1, .AudioClipHash = hash, .Volume = 1});
  }
};

}  // namespace qs::script_rendering

template class qs::KnownComponent<qs::script_rendering::AudioTest>;
