#pragma once

#include <memory>
#include <string>

#include "client/features/slots/player/testing/scripted_player.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::sandbox {

// What a scripted game draws: its name, three reels, its rules and its home button. The client draws the bottom bar.
// It removes itself when its player is destroyed.
class ScriptedGame final : public Component {
 public:
  Ref<Text> Title{"GameTitle"};
  Ref<Button> HomeButton{"GameHomeButton"};
  Ref<GameObject> Rules{"Rules"};
  RefList<Text> Reels{"Reels"};

  void Show(std::shared_ptr<slots::ScriptedPlayer> player, const std::string& name);
  // One character for each reel.
  void StopReels(const std::string& symbols);

 private:
  void OnUpdate(float seconds) override;
  void ShowSymbols(const std::string& symbols);

  std::shared_ptr<slots::ScriptedPlayer> _player;
  bool _isSpinning = false;
  float _secondsSpun = 0;
};

}  // namespace qs::sandbox
