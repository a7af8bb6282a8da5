/*
 * Puts a panel of debug buttons into an opened slot game. DebugConsoleCreator listens to the view
 * layers, and when the game's view is added it instantiates the panel template there and
 * configures it. The panel turns clicks into calls on the player and the loader, and its update
 * keeps the play buttons in step with the round.
 */
#include "client/features/qa/automation/game_debug_panel.h"

#include "base/parse_number.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/features/qa/automation/player_bets.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"

template class qs::KnownComponent<qs::qa::GameDebugPanel>;

namespace qs::qa {

void GameDebugPanel::Configure(slots::IUnifiedPlayer& player, slots::ISlotGameLoader& loader) {
  _player = &player;
  // Text that is not a number, such as an empty field, triggers feature 0.
  TriggerFeature->Clicked +=
      {this, [&] { player.TriggerFeature(TryParseNumber<std::int32_t>(FeatureInput->GetText()).value_or(0)); }};
  IncreaseBet->Clicked += {this, [&player] { UnifiedPlayerBetExtensions::BetUp(player); }};
  DecreaseBet->Clicked += {this, [&player] { UnifiedPlayerBetExtensions::BetDown(player); }};
  MaxBet->Clicked += {this, [&player] { UnifiedPlayerBetExtensions::MaxBet(player); }};
  Spin->Clicked += {this, [&player] { player.Spin(); }};
  Exit->Clicked += {this, [&loader] { loader.ExitGame(); }};
  Refresh();
}

void GameDebugPanel::Refresh() {
  // Updates may arrive before Configure has set the player.
  if (!_player) return;
  const bool canPlay = !_player->IsPlaying() && _player->Interactable();
  // Exit is left out, so its button isn't disabled during a round.
  for (const auto* each : {&TriggerFeature, &IncreaseBet, &DecreaseBet, &MaxBet, &Spin}) {
    (*each)->Interactable = canPlay;
  }
}

DebugConsoleCreator::DebugConsoleCreator() {
  // Only views added from now on are noticed; a game that is already open gets no panel.
  for (views::IViewLayer* each : _viewManager.Layers()) {
    each->ViewAdded += {this, &DebugConsoleCreator::OnViewAdded};
  }
}

void DebugConsoleCreator::OnViewAdded(const std::shared_ptr<views::ViewData>& view) {
  const views::ViewDefinition& game = *views::ViewDefinitions::Game;
  if (view->Definition->ViewId != game.ViewId) return;
  const auto original = _assets.LoadAsset<GameObject>(kPanelTemplate);
  if (!original) return;
  GameObject& screen = _viewManager.GetView(game)->Current();
  GameObject* const area = screen.FindChild("TolvarRect");  // only some of the screen's templates have one
  _panel = &Instantiate(*original, area ? area : &screen);
  _panel->Get<GameDebugPanel>()->Configure(_player, _loader);
}

void DebugConsoleCreator::ToggleGameDebugPanel() {
  // Does nothing while there is no panel.
  if (_panel) _panel->SetActive(!_panel->IsActive());
}

}  // namespace qs::qa
