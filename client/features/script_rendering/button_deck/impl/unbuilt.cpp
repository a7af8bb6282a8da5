// A stand-in: the application draws no buttons for a game. Delete it when the button deck is built.

#include "client/features/script_rendering/button_deck/game_status_manager.h"

namespace qs::script_rendering {

// Gives the manager's methods empty bodies, so callers link and run while nothing is drawn, stored
// or sent. A callback passed to a subscription is destroyed when the call returns and never runs.
// The empty state type is complete before the constructor and destructor are defined, which an
// owning pointer to it would need.
struct GameStatusManager::State {};
GameStatusManager::GameStatusManager() = default;
GameStatusManager::~GameStatusManager() = default;
void GameStatusManager::SubscribeToTotalBetMeterUpdates(Callback<const TotalBetMeterEvent&>) {}
void GameStatusManager::SubscribeToButtonUpdates(Callback<const ButtonEvent&>) {}
void GameStatusManager::SubscribeToFrameByFrameWinMeterUpdates(Callback<std::int64_t>) {}
void GameStatusManager::HandleButtonClick(ButtonId, ClickType) {}
void GameStatusManager::Reset() {}
void GameStatusManager::SetShortClickToDisableAutoplay(bool) {}
void GameStatusManager::HandleGameStatusUpdate(const Json&) {}
void GameStatusManager::HandleGameRulesActive(bool) {}
void GameStatusManager::HandleRoundLifeCycleEvents(RoundEvent, const Json&) {}
void GameStatusManager::OnCreated() {}
void GameStatusManager::OnUpdate(float) {}
void GameStatusManager::OnLateUpdate() {}

}  // namespace qs::script_rendering
