/*
 * Remembers the crash game's id from the catalogue and derives its availability from that same
 * field.
 */
#pragma once

#include "client/features/crash/crash_game_model.h"

namespace qs::slots {
class IGameModel;
}

namespace qs::crash {

class CrashGameModel final : public app::BaseFeatureModel<ICrashGameModel> {
 public:
  CrashGameModel() : BaseFeatureModel("feature_crash_game") {}

  void Initialize() override;

  bool IsCrashGameAvailableInGameSet() const override { return _gameId != 0; }
  // 0 if the catalogue lacks it.
  int CrashGameId() const { return _gameId; }

 private:
  void OnGamesReceived();

  slots::IGameModel& _games = Inject<slots::IGameModel>();
  // Stays 0 until the first catalogue after Initialize, so the game counts as unavailable till
  // then.
  int _gameId = 0;
};

}  // namespace qs::crash
