/*
 * Ties each tutorial to the name of its backend journey and tells how far the player has come.
 * Startup notes which journeys are completed. IsCompleted joins these notes with the live journey,
 * so that a tutorial marked on the client stays completed while the backend still reports it as
 * open.
 */
#include "client/features/tutorials/first_time/impl/ftue_next_gen_model.h"

#include <algorithm>

#include "api/journeys/records.h"
#include "client/core/app/catch_up.h"
#include "client/features/tutorials/journeys_model.h"

namespace qs::tutorials {
namespace {

const std::map<FtueNextGenTutorialType, std::string>& JourneyNames() {
  using enum FtueNextGenTutorialType;
  static const std::map<FtueNextGenTutorialType, std::string> names = {
      {FirstAppOpening, "ftue_nextgen_journey"},
      {OutOfCoins, "low_on_coins_ftue_nextgen"},
      {SeasonalTiers, "seasonal_tiers_ftue"},
      {CrmInbox, "crm_inbox_ftue"},
      {MissionsHub, "missions_hub"},
      {BonusReady, "ftue_nextgen_bonus_ready"},
  };
  return names;
}

}  // namespace

void FtueNextGenModel::Startup() {
  // Without the feature the map stays empty, and both IsCompleted and AreAllCompleted then answer
  // true.
  if (!IsFeatureEnabled()) return;
  for (const auto& [tutorial, name] : JourneyNames()) {
    const auto journey = _journeys.GetJourney(name);
    _areCompleted[tutorial] = !journey || journey->Completed;
  }
}

const std::string& FtueNextGenModel::JourneyNameOf(FtueNextGenTutorialType tutorial) {
  // A new tutorial type needs an entry in JourneyNames, because at() throws for a missing one. The
  // returned reference stays valid, since the map is static.
  return JourneyNames().at(tutorial);
}

std::shared_ptr<api::journeys::IJourney> FtueNextGenModel::GetJourney(FtueNextGenTutorialType tutorial) const {
  return _journeys.GetJourney(JourneyNameOf(tutorial));
}

void FtueNextGenModel::AdvanceJourney(FtueNextGenTutorialType tutorial) {
  _journeys.AdvanceStep(JourneyNameOf(tutorial))->Then({this, [this] { _catchUp.ShowBalances(); }});
}

bool FtueNextGenModel::IsStepCompleted(FtueNextGenTutorialType tutorial, const std::string& step) const {
  return _journeys.IsStepCompleted(JourneyNameOf(tutorial), step);
}

bool FtueNextGenModel::IsCompleted(FtueNextGenTutorialType tutorial) const {
  const auto journey = GetJourney(tutorial);
  const auto known = _areCompleted.find(tutorial);
  // Either source is enough: the live journey, or a mark from SetCompleted.
  return !journey || journey->Completed || known == _areCompleted.end() || known->second;
}

bool FtueNextGenModel::AreAllCompleted() const {
  return std::ranges::all_of(_areCompleted, [](const auto& each) { return each.second; });
}

}  // namespace qs::tutorials
