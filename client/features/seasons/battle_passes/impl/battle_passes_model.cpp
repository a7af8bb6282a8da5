#include "client/features/seasons/battle_passes/impl/battle_passes_model.h"

#include <algorithm>
#include <utility>

#include "api/battle_passes/client.h"
#include "api/shared/records.h"
#include "client/core/network/data_router.h"
#include "client/features/seasons/battle_passes/battle_pass.h"

namespace qs::seasons {

using api::battle_passes::BattlePassTierStatus;
using api::battle_passes::IBattlePassProgressMessage;

namespace {

BattlePassSourceType SourceTypeOf(const std::shared_ptr<api::battle_passes::IBattlePassSource>& source) {
  if (!source || !source->Data) return BattlePassSourceType::Unknown;
  if (source->Data->Type == "starscapes_currency") return BattlePassSourceType::StarscapesCurrency;
  if (source->Data->Type == "tutorial_zarnel_currency") return BattlePassSourceType::TutorialZarnelCurrency;
  return BattlePassSourceType::Unknown;
}

// Finds the record of each incoming element by its key, or adds one, and lets `update` fill it. Removes nothing.
template <class Record, class Source, class Update>
void Merge(std::vector<std::shared_ptr<Record>>& records, int Record::* key,
           const std::vector<std::shared_ptr<const Source>>& incoming, int Source::* sourceKey, Update update) {
  for (const auto& each : incoming) {
    const int id = (*each).*sourceKey;
    auto found = std::ranges::find_if(records, [&](const auto& record) { return (*record).*key == id; });
    if (found == records.end()) {
      found = records.insert(records.end(), std::make_shared<Record>());
      (**found).*key = id;
    }
    update(**found, *each);
  }
}

void Update(BattlePassLevel& level, const api::battle_passes::BattlePassLevel& source) {
  level.CompleteAmount = source.StepAmount;
  level.Name = source.Name;
  level.AssetId = source.AssetId;
}

void Update(BattlePassTier& tier, const api::battle_passes::BattlePassTier& source) {
  using Reward = api::battle_passes::BattlePassLevelReward;
  tier.DisplayName = source.DisplayName;
  tier.Status = source.Status.value_or(BattlePassTierStatus::Locked);
  tier.Item = source.AllocatedItem;
  Merge(tier.LevelRewards, &BattlePassLevelReward::Level, source.LevelRewards, &Reward::Level,
        [](BattlePassLevelReward& reward, const Reward& rewardSource) { reward.Rewards = rewardSource.Rewards; });
}

void Update(BattlePass& pass, const api::battle_passes::BattlePass& source) {
  pass.CurrentAmount = source.CurrentAmount;
  pass.CurrentLevel = source.CurrentLevel;
  pass.StartTime = source.StartTs;
  pass.EndTime = source.EndTs;
  pass.RewardsExpireTime = source.RewardsExpireTs;
  pass.SourceType = SourceTypeOf(source.Source);
  Merge(pass.Levels, &BattlePassLevel::Level, source.Levels, &api::battle_passes::BattlePassLevel::Level,
        [](auto& level, const auto& levelSource) { Update(level, levelSource); });
  Merge(pass.Tiers, &BattlePassTier::Id, source.Tiers, &api::battle_passes::BattlePassTier::Id,
        [](auto& tier, const auto& tierSource) { Update(tier, tierSource); });
}

void Update(BattlePass& pass, const api::battle_passes::BattlePassProgress& source) {
  using Tier = api::battle_passes::BattlePassTierProgress;
  pass.CurrentAmount = source.CurrentAmount;
  pass.CurrentLevel = source.CurrentLevel;
  pass.PreviousAmount = source.PreviousAmount;
  pass.SourceType = SourceTypeOf(source.Source);
  Merge(pass.Tiers, &BattlePassTier::Id, source.Tiers, &Tier::Id, [](BattlePassTier& tier, const Tier& tierSource) {
    tier.DisplayName = tierSource.DisplayName;
    tier.Status = tierSource.Status.value_or(BattlePassTierStatus::Locked);
  });
}

}  // namespace

void BattlePassesModel::Initialize() {
  _router.Subscribe<IBattlePassProgressMessage>({this, &BattlePassesModel::OnProgress});
}

void BattlePassesModel::Reset() {
  _passes.clear();
  _isRankLevelUp = false;
}

Task<> BattlePassesModel::GetStatus() {
  _isRankLevelUp = false;
  return Refresh();
}

Task<> BattlePassesModel::Refresh() {
  const auto status = co_await _api.BattlePassesStatus({});
  Merge(_passes, &BattlePass::Id, status->BattlePasses, &api::battle_passes::BattlePass::Id,
        [](auto& pass, const auto& source) { Update(pass, source); });
}

std::shared_ptr<BattlePass> BattlePassesModel::GetTutorialV4Battlepass() const {
  const auto found = std::ranges::find(_passes, BattlePassSourceType::TutorialZarnelCurrency, &BattlePass::SourceType);
  return found == _passes.end() ? nullptr : *found;
}

void BattlePassesModel::OnProgress(const std::shared_ptr<IBattlePassProgressMessage>& message) {
  Merge(_passes, &BattlePass::Id, message->BattlePasses, &api::battle_passes::BattlePassProgress::Id,
        [](auto& pass, const auto& source) { Update(pass, source); });
  for (const auto& each : message->BattlePasses) {
    const bool hasUnlocked = std::ranges::any_of(
        each->Tiers, [](const auto& tier) { return tier->Status == BattlePassTierStatus::Unlocked; });
    switch (SourceTypeOf(each->Source)) {
      case BattlePassSourceType::StarscapesCurrency:
        if (hasUnlocked) BattlePassNewStarscapesRankReached();
        _isRankLevelUp = hasUnlocked;
        break;
      case BattlePassSourceType::TutorialZarnelCurrency:
        if (hasUnlocked) BattlePassNewTutorialLevelReached();
        break;
      case BattlePassSourceType::Unknown:
        break;
    }
  }
}

}  // namespace qs::seasons
