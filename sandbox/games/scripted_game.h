#pragma once

#include <memory>
#include <string>

#include "client/features/slots/player/testing/scripted_player.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::sandbox {

// What a scripted game draws: its name and its home button. It removes itself when its player is destroyed.
class ScriptedGame final : public Component {
 public:
  Ref<Text> Title{"GameTitle"};
  Ref<Button> HomeButton{"GameHomeButton"};

  void Show(std::shared_ptr<slots::ScriptedPlayer> player, const std::string& name);

 private:
  void OnUpdate(float seconds) override;

  std::shared_ptr<slots::ScriptedPlayer> _player;
};

}  // namespace qs::sandbox
