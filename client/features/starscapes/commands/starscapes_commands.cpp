/*
 * Opens the star map's screens through the view manager. Several commands check a condition first
 * and otherwise do nothing, warn or fall back to the home command. The ranks and level-up commands
 * share the search for the battle pass, and the home and ranks commands set the same flag in the
 * home model to opposite values. Payloads are moved into the view, so anything needed from them
 * has to be read before that.
 */
#include "client/features/starscapes/commands/starscapes_commands.h"

#include <algorithm>
#include <utility>

#include "api/shared/records.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/seasons/battle_passes/battle_pass.h"
#include "client/features/seasons/battle_passes/battle_passes_model.h"
#include "client/features/starscapes/models/starscapes_home_model.h"
#include "client/features/starscapes/models/starscapes_temporal_constellations_model.h"
#include "client/features/starscapes/starscapes_v2_analytics_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::starscapes {

using views::ViewDefinitions;

// Returns the first pass whose source is the Starscapes currency, or null if there is none, so
// callers have to check.
std::shared_ptr<seasons::BattlePass> FindStarscapesBattlePass(const seasons::IBattlePassesModel& battlePasses) {
  const auto& all = battlePasses.BattlePasses();
  const auto found = std::ranges::find_if(
      all, [](const auto& pass) { return pass->SourceType == seasons::BattlePassSourceType::StarscapesCurrency; });
  return found == all.end() ? nullptr : *found;
}

void OpenStarscapesHomeCommand::Execute(std::string sourceLocation) {
  if (!_home.IsV2Available()) return;
  // Set before the view opens, so that a view which reads the flag while opening does not find the
  // true left by the ranks command.
  _home.SetStarscapesRanksViewOpen(false);
  _viewManager.OpenView(ViewDefinitions::StarscapesHome);
  // A location of spaces alone logs nothing; any other is logged untrimmed.
  if (!Trim(sourceLocation).empty()) _analytics.LogStarscapesViewed(sourceLocation);
}

void OpenStarscapesOnBoardingCommand::Execute() {
  std::vector<std::shared_ptr<rewards::IUncollectedReward>> granted;
  for (const auto& each : _rewards.UncollectedRewards()) {
    if (each->Source == rewards::RewardSourceType::StarscapesOnboarding) granted.push_back(each);
  }
  // The screen presents these rewards, so without a matching one it is not opened.
  if (granted.empty()) return;
  _viewManager.OpenView(ViewDefinitions::StarscapesOnBoardingReward, {.Payload = views::Payload(std::move(granted))});
}

void OpenStarscapesRanksCommand::Execute() {
  const auto pass = FindStarscapesBattlePass(_battlePasses);
  // Returning before the flag is set leaves the home model unchanged when there is no pass.
  if (!pass) return Log::Warn(this, "No Starscapes Battle Pass found.");
  _home.SetStarscapesRanksViewOpen(true);
  _viewManager.OpenView(ViewDefinitions::StarscapesRanksView);
  _analytics.LogStarscapesRankViewed(pass->CurrentLevel);
}

void OpenStarscapesSectorCommand::Execute(StarscapesSectorViewPayload payload, bool logSectorViewed) {
  if (!payload.Sector) return _openHome.Execute();
  // The id has to be read here, because the payload is moved away in the next statement.
  if (logSectorViewed) _analytics.LogStarscapesSectorViewed(payload.Sector->Id());
  _viewManager.OpenView(ViewDefinitions::StarscapesSectorView, {.Payload = views::Payload(std::move(payload))});
}

void ShowPlanetShopCommand::Execute(std::shared_ptr<Star> star, TemporalConstellationType type) {
  _viewManager.OpenView(ViewDefinitions::StarscapeNonLinearPlanetShop,
                        {.Payload = views::Payload(PlanetShopPayload{std::move(star), type})});
}

void ShowCompleteConstellationPopupCommand::Execute(std::shared_ptr<Constellation> constellation) {
  // The constellation must not be null, as it is dereferenced without a check.
  if (_seasonal.IsConstellationRevivedConstellation(*constellation)) {
    _analytics.LogStarscapesRevivedConstellationCompleted(constellation->Id());
  }
  _viewManager.OpenView(ViewDefinitions::CompleteConstellationPopup,
                        {.Payload = views::Payload(std::move(constellation)), .ClosePopups = true});
}

void ShowTemporalConstellationCommand::Execute(std::shared_ptr<TemporalConstellation> constellation,
                                               const std::string& sourceLocation) {
  // Logged before the branch, so a request that ends at the home screen counts too.
  if (!Trim(sourceLocation).empty()) _analytics.LogStarscapesViewed(sourceLocation);
  // Even an existing constellation leads home until the home sector is completed.
  if (!constellation || !_home.IsHomeSectorCompleted()) return _openHome.Execute();
  // Chosen in a statement of its own, because the type must be read before the constellation is
  // moved into the payload. Every type but Seasonal gets the themed popup.
  const auto& screen = constellation->Type() == TemporalConstellationType::Seasonal
                           ? ViewDefinitions::StarscapesNonLinearSeasonalConstellationPopup
                           : ViewDefinitions::StarscapesNonLinearThemedConstellationPopup;
  _viewManager.OpenView(screen, {.Payload = views::Payload(std::move(constellation))});
}

void ShowStarscapesRankLevelUpPopupCommand::Execute() {
  const auto pass = FindStarscapesBattlePass(_battlePasses);
  // Level 0 or below means that no rank has been reached, so there is nothing to announce.
  if (!pass || pass->CurrentLevel <= 0) return;
  // With 10 levels, level 1 opens the first popup, levels 2 to 9 the general one and level 10 the
  // final one. If the pass has a single level, the first popup wins, because level 1 is tested
  // before isLast.
  const bool isLast = pass->CurrentLevel == static_cast<int>(pass->Levels.size());
  _viewManager.OpenView(pass->CurrentLevel == 1 ? ViewDefinitions::StarscapesFirstRankLevelUpPopup
                        : isLast                ? ViewDefinitions::StarscapesFinalRankLevelUpPopup
                                                : ViewDefinitions::StarscapesGeneralRankLevelUpPopup);
}

}  // namespace qs::starscapes
