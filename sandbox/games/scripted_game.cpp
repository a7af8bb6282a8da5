/*
 * Shows the rounds of a scripted game. The player's SpinStarted event sets _isSpinning, OnUpdate
 * then changes the texts of the reels as time passes, and StopReels ends this with the final
 * symbols. Show has to come first, as it connects the button, the rules and the spins to the
 * player.
 */
#include "sandbox/games/scripted_game.h"

#include <utility>

#include "engine/scene/scene.h"

template class qs::KnownComponent<qs::sandbox::ScriptedGame>;

namespace qs::sandbox {
namespace {

constexpr float kSymbolsPerSecond = 15;
constexpr std::size_t kSymbolCount = 9;
constexpr std::string_view kReelStrip = "15926384715";  // ends with its first two symbols

}  // namespace

void ScriptedGame::Show(std::shared_ptr<slots::ScriptedPlayer> player, const std::string& name) {
  _player = std::move(player);
  Title->SetText(name);
  HomeButton->Clicked += {this, [this] { _player->HomeButtonPressed(); }};
  _player->SpinStarted += {this, [this](slots::SpinStartedPayload) { _isSpinning = true; }};
  _player->GameRulesToggled += {this, [this](bool areShown) { Rules->SetActive(areShown); }};
}

void ScriptedGame::StopReels(const std::string& symbols) {
  _isSpinning = false;
  ShowSymbols(symbols);
}

void ScriptedGame::OnUpdate(float seconds) {
  if (_player && _player->IsDestroyed) Destroy(Owner());
  if (!_isSpinning) return;
  _secondsSpun += seconds;
  // After 0.5 seconds of spinning in all, this is 7 and the reels show "471". The highest value,
  // 8, still leaves three characters, "715".
  const auto position = static_cast<std::size_t>(_secondsSpun * kSymbolsPerSecond) % kSymbolCount;
  ShowSymbols(std::string(kReelStrip.substr(position)));
}

void ScriptedGame::ShowSymbols(const std::string& symbols) {
  for (std::size_t i = 0; i < Reels.size(); ++i) Reels[i]->SetText(symbols.substr(i, 1));
}

}  // namespace qs::sandbox
