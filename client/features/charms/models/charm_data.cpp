/*
 * Answers questions about one charm from the catalogue record, the player's status and the numbers
 * that later reports change. SetStatus replaces the status together with the usage and the
 * cooldown that come with it, while the fragments amount is set apart from it. What charges the
 * charm and what the charge grants hang on a level record, which FindLevel looks up in _levels.
 * The status must therefore be in place before a level is asked for, and the constructor sees to
 * that.
 */
#include "client/features/charms/models/charm_data.h"

#include <algorithm>
#include <utility>

#include "api/charms/records.h"
#include "api/missions/records.h"
#include "api/shared/records.h"
#include "client/features/charms/models/wrapped_charm_boost.h"

namespace qs::charms {
namespace {

using api::charms::ICharmLevel;
using api::shared::IThresholdRequirement;

// What the player has to do to charge the charm. Null if the backend doesn't say.
std::shared_ptr<api::missions::IMissionObjective> ChargingObjective(const std::shared_ptr<ICharmLevel>& level) {
  if (!level || !level->ChargingSource || !level->ChargingSource->Data) return nullptr;
  const auto& objectives = level->ChargingSource->Data->Objectives;
  // Only the first objective counts, further ones are ignored.
  return objectives && !objectives->empty() ? objectives->front() : nullptr;
}

std::shared_ptr<IThresholdRequirement> GetWagerRequirement(const api::missions::IMissionObjective& objective) {
  if (!objective.Conditions) return nullptr;
  for (const auto& each : *objective.Conditions) {
    // A condition of another kind fails the cast and is skipped, as is a threshold on something
    // other than the wager.
    auto threshold = std::dynamic_pointer_cast<IThresholdRequirement>(each);
    if (threshold && threshold->Type == api::shared::RequirementType::Wager) return threshold;
  }
  return nullptr;
}

}  // namespace

// _levels reads the member, not the moved parameter, which works because _charm is declared before
// _levels.
CharmData::CharmData(std::shared_ptr<api::charms::ICharm> charm) : _charm(std::move(charm)), _levels(_charm->Levels) {
  // Comes first, because the boost lookup below takes the level from _status.
  SetStatus(_charm->UserStatus);
  _fragmentsAmount = _status->CurrentAmount;
  UpdateBoosterData(CurrentBoostData(), nullptr);
}

int CharmData::Id() const { return _charm->Id; }
const std::string& CharmData::Name() const { return _charm->DisplayName; }
const std::string& CharmData::Type() const { return _charm->Category; }
const std::string& CharmData::Rarity() const { return _charm->Rarity; }
const std::string& CharmData::AssetId() const { return _charm->AssetId; }

const std::string& CharmData::FragmentId() const {
  // The method returns a reference, so the empty fallback has to outlive the call.
  static const std::string none;
  return _charm->Source && _charm->Source->Data ? _charm->Source->Data->Type : none;
}

int CharmData::Level() const { return _status->CurrentLevel; }
// With records for the levels 1 to 5, level 5 is the maximum, because there is no record for 6.
// Without any records even level 0 counts as the maximum.
bool CharmData::IsMaxLevel() const { return !FindLevel(Level() + 1); }

int CharmData::RequiredFragments(int level) const {
  const auto found = FindLevel(level);
  return found ? found->RequiredAmount : 0;
}

int CharmData::MaxUses() const { return _usage ? _usage->MaxAmount.value_or(0) : 0; }

std::string CharmData::SkillText() const { return _boost ? _boost->Description : ""; }
std::string CharmData::ShortSkillText() const { return _boost ? _boost->ShortDescription : ""; }

std::string CharmData::ChargingText() const {
  const auto objective = ChargingObjective(CharmLevel());
  return objective ? objective->Description : "";
}

std::int64_t CharmData::GetMinimumBetRequiredToCharge() const {
  const auto objective = ChargingObjective(FindLevel(Level()));
  const auto wager = objective ? GetWagerRequirement(*objective) : nullptr;
  // Only a threshold that the wager has to reach or exceed is a minimum. With another operator the
  // result is 0.
  const bool isMinimum = wager && wager->RelationalOperator == api::shared::RelationalOperator::GreaterThanOrEqual;
  return isMinimum ? wager->Threshold : 0;
}

std::optional<std::vector<int>> CharmData::GetEligibleGames() const {
  const auto objective = ChargingObjective(CharmLevel());
  return objective ? std::optional(objective->GameIds) : std::nullopt;
}

TimeSpan CharmData::CooldownLeft(DateTime now, bool isActiveCharm) const {
  if (!_cooldownEndTime || (isActiveCharm && _boost && _boost->IsRunning(now))) return {};
  // A cooldown that ends in 30 seconds gives 30 seconds, and one that ended 5 seconds ago gives
  // zero instead of a negative time.
  return std::max(*_cooldownEndTime - now, TimeSpan());
}

std::shared_ptr<api::charms::ICharmBoost> CharmData::CurrentBoostData() const {
  const auto level = CharmLevel();
  return level ? level->Boost : nullptr;
}

void CharmData::Update(std::shared_ptr<api::charms::ICharmUserStatus> status,
                       const std::vector<std::shared_ptr<ICharmLevel>>& levels, DateTime now) {
  if (status) {
    SetStatus(std::move(status));
    _fragmentsAmount = _status->CurrentAmount;
  }
  // The new list replaces the old one as a whole. This has to happen before the boost is rebuilt,
  // which searches the list for the new level.
  if (!levels.empty()) _levels = levels;
  if (!_boost || !_boost->IsRunning(now)) UpdateBoosterData(CurrentBoostData(), nullptr);
}

void CharmData::Update(std::shared_ptr<api::charms::ICharmUserStatus> status, int fragmentsAmount) {
  if (status) SetStatus(std::move(status));
  _fragmentsAmount = fragmentsAmount;
}

void CharmData::UpdateCharmUsage(std::shared_ptr<api::charms::ICharmUsage> usage) {
  // The reported count also replaces what IncreaseUsageAmount has added since the last report.
  // Null leaves both the current and the maximum uses at 0.
  _usage = std::move(usage);
  _currentUses = _usage ? _usage->CurrentAmount.value_or(0) : 0;
}

void CharmData::UpdateBoosterData(const std::shared_ptr<api::charms::ICharmBoost>& boost,
                                  const std::shared_ptr<api::missions::IRewardsData>& rewards) {
  std::shared_ptr<api::shared::IReward> charged;
  if (rewards && !rewards->Rewarded.empty()) {
    charged = rewards->Rewarded.front()->Item;
  } else if (const auto level = CharmLevel(); level && !level->ChargingRewards.empty()) {
    charged = level->ChargingRewards.front();
  }
  _boost = WrappedCharmBoost::Of(boost, charged);
}

std::shared_ptr<ICharmLevel> CharmData::FindLevel(int level) const {
  // Searches by the level number and not by position, so the records need no particular order.
  const auto found = std::ranges::find(_levels, level, [](const auto& each) { return each->Level; });
  return found == _levels.end() ? nullptr : *found;
}

// At level 3 this is the record of level 3. At level 0 it is that of level 1, so that screens can
// describe a charm before the player owns it.
std::shared_ptr<ICharmLevel> CharmData::CharmLevel() const { return FindLevel(IsOwned() ? Level() : Level() + 1); }

// A charm without a status is one that the player does not own.
void CharmData::SetStatus(std::shared_ptr<api::charms::ICharmUserStatus> status) {
  // _status is never null after this, so the other methods read it without a check. The default
  // status stands for level 0.
  _status = status ? std::move(status) : std::make_shared<api::charms::ICharmUserStatus>();
  UpdateCharmUsage(_status->Usage);
  _cooldownEndTime = _status->CooldownEndTs;
}

std::shared_ptr<CharmData> FindCharm(const CharmList& charms, int id) {
  const auto found = std::ranges::find(charms, id, [](const auto& each) { return each->Id(); });
  return found == charms.end() ? nullptr : *found;
}

}  // namespace qs::charms
