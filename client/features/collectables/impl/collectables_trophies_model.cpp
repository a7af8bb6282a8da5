/*
 * Builds the list of season trophies from the player's currencies and tracks which achieved ones
 * the player has not seen. Refresh runs Fetch, which calls the backend, groups the currencies by
 * season, drops invalid groups, updates the held seasons in place and then rebuilds the unseen
 * list. The unseen list shares its objects with the seasons, and a trophy that reports being seen
 * is taken off it. A change of user empties everything.
 */
#include "client/features/collectables/impl/collectables_trophies_model.h"

#include <algorithm>
#include <utility>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "base/exception.h"
#include "base/log/log.h"
#include "base/parse_number.h"
#include "base/promise_bridge.h"
#include "base/text.h"
#include "client/core/account/user_service.h"
#include "client/core/network/meridial_service.h"
#include "client/features/collectables/collectables_trophies_extension.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/trophy_data.h"

namespace qs::collectables {

// Returns null for an unknown rarity.
std::shared_ptr<TrophyData> SeasonTrophiesData::GetTrophy(const std::string& rarity) const {
  const auto trophy = std::ranges::find(Trophies, rarity, &TrophyData::Rarity);
  return trophy == Trophies.end() ? nullptr : *trophy;
}

// Rounds down: 2 of 3 trophies give 200 / 3 = 66. The list must not be empty, or this divides by
// zero; UpdateSeason fills it before the season is added.
int SeasonTrophiesData::SeasonCompletionPercentage() const {
  const auto achieved = std::ranges::count(Trophies, true, &TrophyData::IsAchieved);
  return static_cast<int>(achieved * 100 / std::ssize(Trophies));
}

void CollectablesTrophiesModel::Initialize() { _user.UserChanged += {this, &CollectablesTrophiesModel::OnUserChanged}; }

// The next player may have other trophies, and has seen none of them.
void CollectablesTrophiesModel::OnUserChanged() {
  _seasons.clear();
  _unseen.clear();
  _activeSeason.clear();
  _isAvailable = false;
}

std::shared_ptr<SeasonTrophiesData> CollectablesTrophiesModel::GetSeasonTrophiesData(
    const std::string& seasonName) const {
  const auto season = std::ranges::find(_seasons, seasonName, &SeasonTrophiesData::SeasonName);
  return season == _seasons.end() ? nullptr : *season;
}

std::shared_ptr<IPromise<>> CollectablesTrophiesModel::Refresh() { return ToPromise(Fetch()); }

Task<> CollectablesTrophiesModel::Fetch() {
  // Throws in each case, so the code after a failed check does not run.
  const auto fail = [this](const std::string& reason) {
    Log::Warn(this, "Unable to build collectables trophies: {0}", reason);
    throw ArgumentException(reason);
  };
  // Set back to true at the very end. If the call or a check fails, the seasons held so far stay,
  // but count as unavailable.
  _isAvailable = false;
  const auto update = co_await _meridial.GameUpdateCall({.User = true});
  // Read after the wait, since the store may have moved to another season during the call.
  const std::string season = _store.Season().Name();
  if (!update->User) fail("User data in Game Update call is Null");
  if (Trim(season).empty()) fail("Current season name is Null or WhiteSpace");

  // Has to be set before ReadSeasons and UpdateSeason, which both compare with it.
  _activeSeason = CollectablesTrophiesExtension::SeasonNameToTrophyFormat(season);
  const auto seasons = ReadSeasons(*update->User);
  // IsActiveSeason is still the mark of the previous fetch here. A season that was active and in
  // which nothing was won fails IsValid once it is over, so it is missing from the new list and
  // goes. Past seasons stay even if the answer lacks them.
  std::erase_if(_seasons, [&](const auto& held) {
    return held->IsActiveSeason && std::ranges::none_of(seasons, [&](const SeasonCurrencies& each) {
             return each.front().Season == held->SeasonName;
           });
  });
  for (const auto& each : seasons) UpdateSeason(each);
  // The sort keys are set by UpdateSeason, so sorting comes after it.
  SortSeasons();

  _unseen.clear();
  for (const auto& each : _seasons) {
    std::ranges::copy_if(each->Trophies, std::back_inserter(_unseen),
                         [](const auto& trophy) { return trophy->IsAchieved && !trophy->IsSeen; });
  }
  _isAvailable = true;
}

// Groups the trophies by season. A group is created together with its first trophy, so front() is
// valid for each of them.
std::vector<CollectablesTrophiesModel::SeasonCurrencies> CollectablesTrophiesModel::ReadSeasons(
    api::shared::IPlayer& player) const {
  std::vector<SeasonCurrencies> seasons;
  for (const auto& currency : player.Currencies) {
    if (!CollectablesTrophiesExtension::IsCollectablesTrophy(currency->Type)) continue;
    auto trophy = TrophyCurrency::Read(currency->Type, currency->Value);
    if (!trophy) continue;
    const auto season = std::ranges::find_if(
        seasons, [&](const SeasonCurrencies& each) { return each.front().Season == trophy->Season; });
    if (season == seasons.end()) {
      seasons.push_back({std::move(*trophy)});
    } else {
      season->push_back(std::move(*trophy));
    }
  }
  // Checked after the loop, because the trophies of a season need not be next to each other among
  // the currencies.
  std::erase_if(seasons, [this](const SeasonCurrencies& each) { return !IsValid(each); });
  return seasons;
}

// It has each rarity once, and the player has won something, or still can.
bool CollectablesTrophiesModel::IsValid(const SeasonCurrencies& season) const {
  const auto isComplete = std::ranges::all_of(CollectablesTrophiesExtension::TrophyRarities, [&](const char* rarity) {
    return std::ranges::count(season, rarity, &TrophyCurrency::Rarity) == 1;
  });
  // With each known rarity counted once, the equal size rules out unknown ones: three known
  // rarities plus a foreign one make four entries, and the season is dropped. Positions are
  // compared as text, so "2" and "02" do not match.
  return isComplete && season.size() == std::size(CollectablesTrophiesExtension::TrophyRarities) &&
         TryParseNumber<int>(season.front().Position) &&
         std::ranges::all_of(season, [&](const auto& each) { return each.Position == season.front().Position; }) &&
         (season.front().Season == _activeSeason || std::ranges::any_of(season, &TrophyCurrency::IsAchieved));
}

// Needs a group that passed IsValid: the search by rarity, the parsed position and GetTrophy are
// used without a check. A known season keeps its objects, so pointers to them stay good and the
// TrophySeen listener is added once, at creation.
void CollectablesTrophiesModel::UpdateSeason(const SeasonCurrencies& currencies) {
  auto season = GetSeasonTrophiesData(currencies.front().Season);
  if (!season) {
    season = std::make_shared<SeasonTrophiesData>();
    season->SeasonName = currencies.front().Season;
    for (const char* rarity : CollectablesTrophiesExtension::TrophyRarities) {
      const auto currency = std::ranges::find(currencies, rarity, &TrophyCurrency::Rarity);
      season->Trophies.push_back(Make<TrophyData>(season->SeasonName, rarity, currency->IsAchieved));
      season->Trophies.back()->TrophySeen += {this, &CollectablesTrophiesModel::OnTrophySeen};
    }
    _seasons.push_back(season);
  }
  season->SortingOrder = *TryParseNumber<int>(currencies.front().Position);
  season->IsActiveSeason = season->SeasonName == _activeSeason;
  for (const auto& currency : currencies) season->GetTrophy(currency.Rarity)->IsAchieved = currency.IsAchieved;
}

void CollectablesTrophiesModel::SortSeasons() {
  // False sorts before true, so the active season leads: an active one at position 3 and past ones
  // at 1 and 2 give the order 3, 1, 2.
  std::ranges::stable_sort(_seasons, {},
                           [](const auto& season) { return std::pair(!season->IsActiveSeason, season->SortingOrder); });
}

// The trophy passed in may be another object, so the model's own is looked up by season and
// rarity. If there is none, a warning is logged and nothing changes.
void CollectablesTrophiesModel::UpdateTrophyAsAchieved(const TrophyData& trophy) {
  const auto season = GetSeasonTrophiesData(trophy.SeasonId);
  const auto held = season ? season->GetTrophy(trophy.Rarity) : nullptr;
  if (!held) {
    return Log::Warn(this, "There is no trophy with SeasonId: {0} and Rarity: {1} registered!", trophy.SeasonId,
                     trophy.Rarity);
  }
  held->MarkTrophyAsAchieved();
  _unseen.push_back(held);
}

void CollectablesTrophiesModel::MarkAllTrophiesSeen() {
  // The list is taken out first, because OnTrophySeen erases from _unseen and would disturb a loop
  // over it.
  const auto unseen = std::exchange(_unseen, {});
  for (auto trophy = unseen.rbegin(); trophy != unseen.rend(); ++trophy) (*trophy)->MarkTrophyAsSeen();
}

void CollectablesTrophiesModel::OnTrophySeen(TrophyData& trophy) {
  // Compares addresses and removes every entry of the trophy, also if it was added twice.
  std::erase_if(_unseen, [&](const auto& each) { return each.get() == &trophy; });
}

}  // namespace qs::collectables
