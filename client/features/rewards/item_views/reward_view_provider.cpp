/*
 * Turns a reward's type into one of the optional templates and creates that template's view under
 * a parent object. The overloads of GetRewardInstance meet in the one that takes a type: one
 * derives the type from the reward first, another tries two special templates by asset id before
 * it falls back to the type. The methods for boxes, trophies and packs bypass this lookup and
 * return concrete view classes, whose methods IRewardView doesn't have.
 */
#include "client/features/rewards/item_views/reward_view_provider.h"

#include "api/shared/records.h"
#include "base/enum_name.h"
#include "base/log/log.h"
#include "client/features/rewards/wrapped_reward_extension.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

template class qs::KnownData<qs::rewards::RewardViewProvider>;

namespace qs::rewards {

const Component* RewardViewProvider::GetRewardTemplate(WrappedRewardType type) const {
  // The templates have different view types, so this reduces each to its Component, or to null if
  // it is unset. IsRewardTypeSupported relies on that null.
  const auto original = [](const auto& each) -> const Component* { return each ? &each.Original() : nullptr; };
  using enum WrappedRewardType;
  switch (type) {
    case Coins:
      return original(CoinsRewardTemplate);
    case Zarnel:
      return original(ZarnelRewardTemplate);
    case AllocatedItem:
      return original(ZarnelBoostRewardTemplate);
    case ExtraZarnelBonus:
      return original(BonusPlayRewardTemplate);
    case CollectableBox:
      return original(CollectableBoxRewardTemplate);
    case Gems:
      return original(GemsRewardTemplate);
    case LiveOpsCollectible:
      return original(LiveOpsItemRewardTemplate);
    case RewardPack:
      return original(RewardPacksRewardTemplate);
    case ZarnelStrikePoints:
      return original(ZarnelStrikesReward);
    case NormalShards:
      return original(NormalShardRewardTemplate);
    case SpecialShards:
      return original(SpecialShardRewardTemplate);
    case TutorialZarnelCurrency:
      return original(TutorialZarnelRewardTemplate);
    case Diamonds:
      return original(DiamondsRewardTemplate);
    case CharmFragment:
      return original(CharmFragmentRewardTemplate);
    case FrenzySpark:
      return original(FrenzySparkRewardTemplate);
    // A type without a case, such as Badge, is unsupported whatever templates are set.
    default:
      return nullptr;
  }
}

IRewardView* RewardViewProvider::GetRewardInstance(WrappedRewardType type, GameObject& parent) const {
  const Component* original = GetRewardTemplate(type);
  if (!original) {
    Log::Warn(this, "There is no defined reward view for the type {0}", EnumName(type));
    return nullptr;
  }
  // The template is known only as a Component here, so the cast goes across to the interface. It
  // throws std::bad_cast if the view's class doesn't implement IRewardView.
  return &dynamic_cast<IRewardView&>(InstantiateComponent(*original, &parent, Placement::Local));
}

IRewardView* RewardViewProvider::GetRewardInstance(const std::shared_ptr<IReward>& reward, GameObject& parent) const {
  return GetRewardInstance(WrappedRewardExtension::ToWrappedRewardType(reward), parent);
}

IRewardView* RewardViewProvider::GetRewardInstance(const WrappedReward& reward, const std::string& assetId,
                                                   GameObject& parent) const {
  // If the special template is unset, the item falls through to the template for its type.
  if (assetId == "unlock_collectables_item" && CollectablesReward) return &CollectablesReward.Create(&parent);
  if (assetId == "unlock_zs_item" && ZarnelStrikesReward) return &ZarnelStrikesReward.Create(&parent);
  return GetRewardInstance(reward.Type, parent);
}

CollectableBoxRewardView* RewardViewProvider::GetCollectablesBoxReward(GameObject& parent) const {
  return CollectableBoxRewardTemplate ? &CollectableBoxRewardTemplate.Create(&parent) : nullptr;
}

collectables::CollectablesTrophyRewardView* RewardViewProvider::GetCollectablesTrophyInstance(
    GameObject& parent) const {
  return TrophyRewardTemplate ? &TrophyRewardTemplate.Create(&parent) : nullptr;
}

RewardPackView* RewardViewProvider::SetRewardPack(const std::shared_ptr<IReward>& reward, GameObject& parent) const {
  // The cast also gives null for a null reward, so the check below returns before anything is
  // added to the parent.
  const auto pack = std::dynamic_pointer_cast<api::shared::IRewardPackReward>(reward);
  if (!pack || !pack->Value) return nullptr;
  RewardPackView& view = GetRewardPackInstance(parent);
  view.SetReward(pack->Value->AssetId, pack->Value->Amount);
  return &view;
}

}  // namespace qs::rewards
