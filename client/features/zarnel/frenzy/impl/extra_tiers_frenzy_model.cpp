/*
 * Derives the state of the frenzy from the player's allocated items, missions, uncollected rewards
 * and feature flags. Events subscribed in Initialize drive it: an item update refills the
 * milestone rewards, hands them to the tier rewards model and then decides whether a frenzy runs
 * or has ended. An end is latched until FrenzyEndSeen, and meanwhile the multiplier of the ended
 * frenzy is still reported. Questions about the ticket are not cached but search the uncollected
 * rewards at the time of the call.
 */
#include "client/features/zarnel/frenzy/impl/extra_tiers_frenzy_model.h"

#include <algorithm>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "client/core/account/user_service.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/allocated_items/allocated_item_extension.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/zarnel/zarnel_milestone_boost_extensions.h"

namespace qs::zarnel {
namespace {

using api::shared::AllocatedItemType;
using api::shared::IAllocatedItem;
using rewards::RewardExtensions;

// The first match wins, and null means that there is none. The list must hold no null pointers, as
// they are dereferenced before the test. The result shares ownership, so it stays valid when the
// list is replaced.
template <class Predicate>
std::shared_ptr<const IAllocatedItem> FindItem(const rewards::AllocatedItemList& items, Predicate matches) {
  const auto found = std::ranges::find_if(items, [&](const auto& each) { return matches(*each); });
  return found == items.end() ? nullptr : *found;
}

// The predicate keeps a view of the name and not a copy, so the text must outlive it. The callers
// here pass literals.
auto IsNamed(std::string_view name) {
  return [name](const IAllocatedItem& item) {
    return RewardExtensions::CheckAllocatedItemNameIdentifier(item, name, true);
  };
}

// Returns null if there is none.
std::shared_ptr<rewards::IUncollectedReward> FindReward(
    const std::vector<std::shared_ptr<rewards::IUncollectedReward>>& rewards,
    bool (*matches)(const RewardExtensions::Reward&)) {
  const auto found = std::ranges::find_if(rewards, [&](const auto& each) { return matches(each->Item); });
  return found == rewards.end() ? nullptr : *found;
}

// Null and an item without an expiry both give zero.
TimeSpan TimeLeftOn(const IAllocatedItem* item) {
  return TimeSpan::FromSeconds(item ? item->GetSecondsToExpire().value_or(0) : 0);
}

}  // namespace

// Items, missions and rewards reach the model through these subscriptions, so before this call it
// reports no frenzy.
void ExtraTiersFrenzyModel::Initialize() {
  _account.UserChanged += {this, &ExtraTiersFrenzyModel::OnAccountChanged};
  _items.OnItemsUpdated += {this, &ExtraTiersFrenzyModel::OnItemsUpdated};
  // An expired item is treated like any other update: the whole list is read again, whichever item
  // it was.
  _items.OnItemExpired += {this, &ExtraTiersFrenzyModel::OnItemsUpdated};
  _missions.MissionsUpdatedPostprocess += {this, &ExtraTiersFrenzyModel::OnMissionsUpdated};
  _tierRewards.RewardTiers().OnChange += {this, [this](const auto&) { OnRewardTiersChanged(); }};
  // RefetchMissions does not wait for the answer. The frenzy's mission is set in
  // OnMissionsUpdated.
  _isFrenzyActive.Bind(Action(this, &ExtraTiersFrenzyModel::RefetchMissions), false);
  _featureFlags.AreFeatureFlagsAvailable().Bind(Action(this, &ExtraTiersFrenzyModel::ReadFeatureFlag));
}

// A soft restart alone changes nothing: the player may not yet know that his frenzy is over.
void ExtraTiersFrenzyModel::OnAccountChanged() {
  // The item, the mission and the rewards are cleared before the property is set, so that its
  // listeners do not find those of the previous account.
  _frenzyItem.reset();
  _frenzyMission.reset();
  *_milestoneRewards = {};
  _isFrenzyActive.Set(false);
  // This must follow the reset of _isFrenzyActive, whose value it copies into _wasFrenzyActive.
  // The other way round, the new account's first item update would report the end of a frenzy that
  // the old account had.
  FrenzyEndSeen();
}

// Runs for updates with and without a frenzy. An end is reported only if an earlier update saw the
// frenzy active, so a player who starts without one is told nothing.
void ExtraTiersFrenzyModel::OnItemsUpdated() {
  ReadMilestoneRewards();
  _tierRewards.SetExtraRewards(_milestoneRewards);

  _frenzyItem = FindItem(_items.AllocatedItems(), IsNamed("frenzy_active"));
  // Having the item is not enough: one that is inactive, or does not say, counts as no frenzy.
  const bool isActive = _frenzyItem && _frenzyItem->GetActive().value_or(false);
  _isFrenzyActive.Set(isActive);
  if (isActive) {
    _wasFrenzyActive = true;
    // Saved while the multiplier item is still there. With 1.5 saved, the update that ends the
    // frenzy finds no multiplier, but GetRewardMultiplierValue goes on returning 1.5 once
    // _hasFrenzyEnded is set.
    _previousRewardMultiplierValue = GetRewardMultiplierValue();
  } else if (_wasFrenzyActive) {
    // The rewards were handed over at the top of this method, so the reset has to come after that.
    // _wasFrenzyActive stays true until FrenzyEndSeen, and further updates without a frenzy take
    // this branch again.
    _tierRewards.ResetExtraRewards();
    _hasFrenzyEnded.Set(true);
  }
}

// Refills the one shared object in place, so whoever holds the pointer sees the new values. A
// multiplier item without a value counts as 1, which changes nothing.
void ExtraTiersFrenzyModel::ReadMilestoneRewards() {
  const auto& items = _items.AllocatedItems();
  const auto multiplier = FindItem(items, IsNamed("frenzy_multiplier"));
  _milestoneRewards->MultiplierRewardData =
      multiplier ? std::make_shared<MultiplierRewardData>(multiplier->GetRewardType(),
                                                          static_cast<float>(multiplier->GetValue().value_or(1)))
                 : nullptr;
  const auto boost = FindItem(
      items, [](const IAllocatedItem& item) { return item.GetItemType() == AllocatedItemType::ZarnelMilestoneBoost; });
  // Cleared first, so that boosts of an earlier update do not remain when the boost item is gone.
  _milestoneRewards->BoostedRewardData.clear();
  if (boost) {
    _milestoneRewards->BoostedRewardData =
        ZarnelMilestoneBoostExtensions::ConvertToBoostedRewardData(boost->GetMilestones()).ToVector();
  }
}

// The factor itself, 1 without a multiplier item. While an end waits to be seen, the saved factor
// takes precedence, even if the next frenzy is already running.
float ExtraTiersFrenzyModel::GetRewardMultiplierValue() const {
  if (_hasFrenzyEnded.Value()) return _previousRewardMultiplierValue;
  const auto& multiplier = _milestoneRewards->MultiplierRewardData;
  return multiplier ? multiplier->MultiplierValue : 1;
}

// The next frenzy may be running already, and its end is still to come.
void ExtraTiersFrenzyModel::FrenzyEndSeen() {
  _hasFrenzyEnded.Set(false);
  _wasFrenzyActive = _isFrenzyActive.Value();
}

// The backend has sent the milestones anew, without the extra rewards.
void ExtraTiersFrenzyModel::OnRewardTiersChanged() {
  if (_isFrenzyActive.Value()) _tierRewards.SetExtraRewards(_milestoneRewards);
}

// The ticket's time comes before that of the running frenzy. With a ticket of 90 seconds and a
// frenzy with 600 left the result is 90, without the ticket 600, and with neither 0.
TimeSpan ExtraTiersFrenzyModel::FrenzyTicketDuration() const {
  const auto ticket = FindTicket();
  const auto item = std::dynamic_pointer_cast<api::shared::IAllocatedItemReward>(ticket ? ticket->Item : nullptr);
  return TimeLeftOn(item ? item->Value.get() : _frenzyItem.get());
}

// 0 stands for no frenzy item.
std::int32_t ExtraTiersFrenzyModel::FrenzyControlItemId() const {
  return _frenzyItem ? rewards::AllocatedItemExtension::IntId(_frenzyItem) : 0;
}

std::shared_ptr<rewards::IUncollectedReward> ExtraTiersFrenzyModel::FindTicket() const {
  return FindReward(_uncollectedRewards.UncollectedRewards(), RewardExtensions::IsFrenzyActiveReward);
}

std::vector<std::shared_ptr<rewards::IUncollectedReward>> ExtraTiersFrenzyModel::GetFrenzyActivationUncollectedRewards()
    const {
  std::vector<std::shared_ptr<rewards::IUncollectedReward>> ticket;
  // The result follows the order of these predicates, not that of the uncollected rewards:
  // activation, boost, multiplier. It holds at most one reward of each kind, and a missing kind is
  // left out, so it may have fewer than three entries or be empty.
  for (const auto matches :
       {RewardExtensions::IsFrenzyActiveReward, RewardExtensions::IsFrenzyZarnelMilestoneBoostReward,
        RewardExtensions::IsFrenzyMultiplierReward}) {
    if (auto reward = FindReward(_uncollectedRewards.UncollectedRewards(), matches))
      ticket.push_back(std::move(reward));
  }
  return ticket;
}

// Replaces the mission even if none is found, so that a mission which has left the list is not
// kept.
void ExtraTiersFrenzyModel::OnMissionsUpdated() {
  const auto& missions = _missions.AllMissions();
  const auto found = std::ranges::find_if(missions, missions::MissionExtensions::IsMissionFrenzy);
  _frenzyMission = found == missions.end() ? nullptr : *found;
}

// A mission without a current objective does not count, although FrenzyMission still returns it.
// _frenzyMission may be null here.
bool ExtraTiersFrenzyModel::IsFrenzyMissionAvailable() const {
  return missions::MissionExtensions::GetCurrentObjective(_frenzyMission) != nullptr;
}

// The frenzy's mission comes and goes with it.
void ExtraTiersFrenzyModel::RefetchMissions() { _missions.GetMissionsPromise(); }

// The URL is stored before the property is set, so a listener that reads it at once gets the new
// one. A flag without the parameter gives an empty URL. When the flag is off the URL is left as it
// was, so it has a meaning only while the button is active.
void ExtraTiersFrenzyModel::ReadFeatureFlag() {
  constexpr std::string_view kFlag = app::FeatureFlags::FrenzySlotButton;
  const bool isEnabled = _featureFlags.IsFeatureEnabled(kFlag);
  const auto flag = isEnabled ? _featureFlags.GetFeatureFlag(kFlag) : nullptr;
  if (flag) {
    _frenzySlotButtonRedirectUrl =
        app::FeatureFlagExtensions::GetStringFeatureFlagParameterValue(flag->Parameters, "redirect_url").value_or("");
  }
  _isFrenzySlotButtonActive.Set(isEnabled);
}

}  // namespace qs::zarnel
