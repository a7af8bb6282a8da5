#include "client/features/seasons/turnover/ui/season_end_presenter.h"

#include <exception>

#include "base/log/log.h"
#include "base/random_number_generator.h"
#include "base/when_all.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/missions/missions_model.h"
#include "client/features/piggybank/piggy_bank_assets_model.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/seasons/season_assets_download_manager.h"
#include "client/features/seasons/season_model.h"
#include "client/features/seasons/turnover/impl/season_end_rewards_model.h"
#include "client/features/starscapes/models/starscapes_home_model.h"

namespace qs::seasons {

void SeasonEndPresenter::Initialize() {
  const auto tier = _tiers.CurrentServerTier().Value();  // the popup of a new tier may still wait behind this one
  // A random delay, so that the players don't all ask for the new season at the same time.
  View().Configure(tier ? tier->Name : "", RandomNumberGenerator::RandomNumber(SeasonInfo::MinimumSeasonReloadWindow,
                                                                               SeasonInfo::SeasonReloadWindow));
  View().AcceptButtonClicked += {this, &SeasonEndPresenter::OnAccepted};
}

void SeasonEndPresenter::OnAccepted() {
  Log::Info(this, "UpdateSeason");
  Spawn(UpdateSeasonAndClose());
}

Task<> SeasonEndPresenter::UpdateSeasonAndClose() {
  const int run = _restarts.RestartAttempts();
  try {
    co_await _seasons.UpdateSeason();
    _seasonEndRewards.AddBoxesToAlbum();
    co_await WhenAll({_missions.GetMissions(), LoadAssets()});
    if (_restarts.RestartAttempts() != run) co_return;  // another game account may have been loaded
    _tiers.SynchroniseCurrentTier();
    if (_starMap.IsInitialised().Value()) _starMap.ReloadHome();  // the new season has a constellation of its own
    CloseView();
  } catch (...) {
    const auto failure = std::current_exception();
    Log::Warn(this, "The season was not updated: {0}", failure);
    _errors.Report(errors::QsError::UpdateSeasonFailed().CloneWithException(failure), _restarts.RestartAction());
  }
}

Task<> SeasonEndPresenter::LoadAssets() {
  _seasonAssets.UnloadSeasonalAssets();
  co_await _seasonAssets.DownloadSeasonAssets();
  co_await _piggyBankAssets.LoadAssets();
}

}  // namespace qs::seasons
