/*
 * Each call takes the ids it needs from the data model's state, asks the event server, and waits.
 * Answers about the event or a play go back into the model, which the screens' flow reads next;
 * saving a stage changes nothing there. Play and SaveStage send the moles as the model holds them,
 * so a hit must be applied to the model before either is called.
 */
#include "client/features/minigames/whack_a_mole/impl/game_server.h"

#include <utility>

#include "api/event_server/records.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/features/liveops/runtime/event_services.h"
#include "client/features/liveops/server/live_ops_api.h"
#include "client/features/minigames/whack_a_mole/impl/event_data_model.h"

namespace qs::whack_a_mole {

Task<> GameServer::Play(std::string action) {
  const EventState& state = _model.State();
  _model.SetPlayRewardsData(co_await _api.Play(state.EventId, state.StageId, {{{"action", std::move(action)}}},
                                               ToSavedData(state.Stage), _configuration.WhackAMoleSigningKey));
}

Task<> GameServer::SaveStage() { return Save(_model.State().StageId, ToSavedData(_model.State().Stage)); }

// Overwrites the moles kept for the given stage, which need not be the current one. The model's
// own stage stays as it is.
Task<> GameServer::ResetSavedStage(std::int64_t id) { return Save(id, std::string(kNoSavedData)); }

Task<> GameServer::Save(std::int64_t stageId, std::string data) {
  return _api.SaveData(_model.State().EventId, stageId, std::move(data), _configuration.WhackAMoleSigningKey);
}

Task<> GameServer::Trade(std::int64_t collectibleId) {
  _model.SetData(co_await _api.Trade(_model.State().EventId, collectibleId, 1));
}

Task<> GameServer::ResetEvent() { _model.SetData(co_await _api.ResetEvent()); }

Task<> GameServer::Refresh() { _model.SetData(co_await _api.GetInstance()); }

Task<> GameServer::Collect(bool hasEventEnded) {
  // The id is read before the refresh, which replaces the event's data in the model.
  const auto collected = co_await _api.CollectReward({_model.State().UncollectedRewardId});
  // The player has them now, whether or not the refresh succeeds.
  for (const auto& each : collected->Rewards) _rewards.ReportRewardCollected(each);
  if (!hasEventEnded) co_await Refresh();
}

}  // namespace qs::whack_a_mole
