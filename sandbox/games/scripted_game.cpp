#include "sandbox/games/scripted_game.h"

#include <utility>

#include "engine/scene/scene.h"

namespace qs::sandbox {

void ScriptedGame::Show(std::shared_ptr<slots::ScriptedPlayer> player, const std::string& name) {
  _player = std::move(player);
  Title->SetText(name);
  HomeButton->Clicked += {this, [this] { _player->HomeButtonPressed(); }};
}

void ScriptedGame::OnUpdate(float) {
  if (_player && _player->IsDestroyed) Destroy(Owner());
}

}  // namespace qs::sandbox
