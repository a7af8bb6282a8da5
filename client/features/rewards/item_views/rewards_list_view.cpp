/*
 * Builds a row of reward views under one container and remembers what it created, so that it can
 * remove it again. Rewards are wrapped and split into packs, trophies and other items;
 * AddSeparated then adds orbs before items, and AddItem picks the provider, creates the view and
 * configures it. _children decides what Clear destroys, while _rewardViews and _orbs keep the
 * views that callers and base amounts need later. _usesExtraViews outlives a call, so an item's
 * provider depends on whoever set it last.
 */
#include "client/features/rewards/item_views/rewards_list_view.h"

#include <utility>

#include "api/shared/records.h"
#include "base/log/log.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/charms/uncollected_rewards_view_model.h"
#include "client/features/rewards/reward_extensions.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::rewards::RewardsListView>;

namespace qs::rewards {
namespace {

using BaseRewards = std::vector<std::shared_ptr<api::shared::IBaseReward>>;

// Returns null if there is none of that type.
const api::shared::IBaseReward* FindBaseReward(const BaseRewards& rewards, RewardType type) {
  // If a type occurs twice, the first one counts.
  for (const auto& each : rewards) {
    if (each->Type == type) return each.get();
  }
  return nullptr;
}

// Returns Unknown for an item that shows no base amount.
RewardType BaseTypeOf(const CurrencyRewardView& item) {
  switch (item.ShownType()) {
    case WrappedRewardType::Coins:
      return RewardType::Coins;
    case WrappedRewardType::Gems:
      return RewardType::Gems;
    case WrappedRewardType::Zarnel:
      return RewardType::Zarnel;
    default:
      return RewardType::Unknown;
  }
}

// Two items of an unlocked feature have views of their own.
std::string InternalNameOf(const WrappedReward& reward) {
  const auto item = std::dynamic_pointer_cast<api::shared::IAllocatedItemReward>(reward.Reward);
  return item && item->Value ? item->Value->InternalName : "";
}

// Only the pictures of charms' fragments need one.
IRewardView::ViewModel ViewModelOf(const RewardSeq& rewards) {
  // Checked first, so that a list without fragments doesn't need the factory. A missing factory
  // gives null as well, which the views have to accept.
  if (!rewards.First(RewardExtensions::IsCharmFragmentReward)) return nullptr;
  const auto& factory = utils::ApplicationFacade::Instance().RewardViewModels;
  return factory ? factory->CreateViewModel(rewards) : nullptr;
}

}  // namespace

void RewardsListView::SetRewards(const RewardSeq& rewards, const RewardsListOptions& options) {
  Clear();
  // Wrapping comes first because it attaches the multiplier to the rewards that it applies to.
  // Packs are then set aside, since they are shown as orbs and not through AddReward.
  const auto [others, packs] = WrappedRewardExtension::SplitRewardPacks(
      WrappedRewardExtension::ToWrappedRewards(rewards, options.RewardMultiplier));
  const auto [trophies, items] =
      WrappedRewardExtension::SplitCollectablesTrophies(WrappedRewardExtension::FilterStarscapesCurrency(others));

  AddSeparated(RewardPacksPayload(RewardSeq(packs)), items, [&](const WrappedReward& each) {
    // Set for each item, so one list can mix both providers: with only gems multiplied, gems come
    // from ExtraViews and coins from Views. The last item's value stays in force for later calls
    // of AddReward.
    _usesExtraViews = options.UseExtraRewardsView && each.MultiplierReward;
    AddReward(each, options.OnItemAdded);
  });
  // Only the first trophy is shown. It is not among the entries that AddSeparated counts, so
  // AddTrophy brings its own separator.
  if (!trophies.empty() && !options.IsPrestigeReplay) AddTrophy(trophies.front(), options.TrophyPictures);
}

void RewardsListView::AddRewards(const RewardSeq& rewards, bool useQuantityForCollectables) {
  const auto [items, packs] =
      WrappedRewardExtension::SplitRewardPacks(WrappedRewardExtension::ToWrappedRewards(rewards));
  // The count of separators starts from the new rewards, so nothing separates them from what the
  // list showed before.
  AddSeparated(RewardPacksPayload(RewardSeq(packs)), items, [&](const WrappedReward& each) {
    if (useQuantityForCollectables && each.Type == WrappedRewardType::CollectableBox) {
      AddBoxes(each.Reward);
    } else {
      AddReward(each);
    }
  });
}

void RewardsListView::SetRewardsWithBaseRewards(const RewardSeq& rewards, const BaseRewards& baseRewards) {
  SetRewards(rewards);
  // The views must exist before they can take a base amount, so this follows SetRewards. Views of
  // other classes, and currencies without a base type, are skipped.
  for (const auto& each : _rewardViews) {
    auto* item = dynamic_cast<CurrencyRewardView*>(each.Get());
    const RewardType type = item ? BaseTypeOf(*item) : RewardType::Unknown;
    if (type == RewardType::Unknown) continue;
    if (const auto* base = FindBaseReward(baseRewards, type)) item->SetBaseReward(base->Value);
  }
  if (const auto* base = FindBaseReward(baseRewards, RewardType::RewardPack)) {
    // There is one base value for packs of whatever kind, so all orbs get the same.
    for (const auto& each : _orbs) each->SetBaseReward(base->Value);
  }
}

void RewardsListView::SetExtraRewards(const RewardSeq& extraRewards, bool useExtraRewardsView) {
  const WrappedRewardList rewards = WrappedRewardExtension::ToWrappedRewards(extraRewards);
  // Returning here also leaves _usesExtraViews as it was.
  if (rewards.empty()) return;
  _usesExtraViews = useExtraRewardsView;
  for (const auto& each : rewards) {
    // The separator goes before each extra reward, not between them, so the first is set off from
    // the older items too: 5 + 7 + 8.
    AddSeparator(ExtraSeparator);
    AddRewardWithShortenedAmount(*each);
  }
}

void RewardsListView::SetReward(const std::shared_ptr<IReward>& reward) {
  Clear();
  AddReward(WrappedReward(reward));
}

void RewardsListView::SetRewardWithQuantity(const std::shared_ptr<IReward>& reward) {
  if (WrappedRewardExtension::ToWrappedRewardType(reward) != WrappedRewardType::CollectableBox)
    return SetReward(reward);
  Clear();
  AddBoxes(reward);
}

void RewardsListView::SetFirstReward(const WrappedRewardList& rewards) {
  Clear();
  if (!rewards.empty()) AddReward(*rewards.front());
}

void RewardsListView::Clear() {
  // _children is emptied before the first object is destroyed, so anything that runs during the
  // destruction finds it empty. The choice of provider in _usesExtraViews is not reset.
  for (const auto& each : std::exchange(_children, {})) {
    if (each) DestroyNow(*each);
  }
  _rewardViews.clear();
  _orbs.clear();
}

void RewardsListView::AddReward(const WrappedReward& reward, const Callback<GameObject&>& onAdded) {
  // The callback gets the object of a view that is already configured and recorded. It doesn't run
  // for a reward without a view.
  if (IRewardView* view = AddItem(reward)) onAdded(view->Transform().Owner());
}

void RewardsListView::AddRewardWithShortenedAmount(const WrappedReward& reward, const Callback<GameObject&>& onAdded) {
  IRewardView* view = AddItem(reward);
  if (!view) return;
  if (auto* currency = dynamic_cast<CurrencyRewardView*>(view)) currency->SetShortenedAmount();
  onAdded(view->Transform().Owner());
}

void RewardsListView::AddRewardWithTotalAmount(const RewardSeq& rewards) {
  // The first reward alone selects the view, which then shows the sum: gems of 2 and 3 become one
  // item with 5. It comes from Views even while _usesExtraViews is set.
  const auto first = rewards.First([](const auto&) { return true; });
  IRewardView* view = Views->GetRewardInstance(first, List());
  if (!view) return;
  view->ConfigureWithTotalAmount(rewards, ViewModelOf(rewards), nullptr);
  _children.emplace_back(&view->Transform().Owner());
}

IRewardView* RewardsListView::AddItem(const WrappedReward& reward) {
  const RewardViewProvider& provider = _usesExtraViews ? *ExtraViews : *Views;
  IRewardView* view = provider.GetRewardInstance(reward, InternalNameOf(reward), List());
  if (!view) return nullptr;
  // Only the call for totals takes a multiplier, so a multiplied reward is passed as a list of
  // one.
  if (reward.MultiplierReward) {
    view->ConfigureWithTotalAmount({reward.Reward}, nullptr, reward.MultiplierReward);
  } else {
    view->Configure(reward.Reward, ViewModelOf({reward.Reward}));
  }
  _rewardViews.emplace_back(view);
  _children.emplace_back(&view->Transform().Owner());
  return view;
}

void RewardsListView::AddSeparated(const RewardPacksPayload& packs, const WrappedRewardList& items,
                                   const Callback<const WrappedReward&>& addItem) {
  // Counts down so that the last entry gets no separator: two orbs and three items start at 5 and
  // make four separators. Items without a view are counted too.
  std::size_t left = packs.Collections().size() + items.size();
  const auto separate = [&] {
    if (--left > 0) AddSeparator(Separator);
  };
  for (const auto& each : packs.Collections()) {
    AddOrb(each);
    separate();
  }
  for (const auto& each : items) {
    addItem(*each);
    separate();
  }
}

void RewardsListView::AddSeparator(const TemplateRef<GameObject>& separator) {
  if (separator) _children.emplace_back(&separator.Create(&List()));
}

void RewardsListView::AddOrb(const RewardPackCollection& packs) {
  RewardPackView& orb = Views->GetRewardPackInstance(List());
  // Packs of one kind share an orb, whose amount is the number of packs.
  orb.SetReward(packs.Key, static_cast<int>(packs.Packs.size()));
  _orbs.emplace_back(&orb);
  _children.emplace_back(&orb.Owner());
}

void RewardsListView::AddBoxes(const std::shared_ptr<IReward>& boxes) {
  // Boxes counted by quantity come from Views, whatever _usesExtraViews says.
  CollectableBoxRewardView* view = Views->GetCollectablesBoxReward(List());
  if (!view) return;
  view->ConfigureWithTotalQuantity({boxes});
  _rewardViews.emplace_back(view);
  _children.emplace_back(&view->Owner());
}

void RewardsListView::AddTrophy(const std::shared_ptr<collectables::TrophyData>& trophy,
                                collectables::ICollectablesViewAssetsManager* pictures) {
  // This check precedes the separator, so that a list without pictures doesn't end in one.
  if (!pictures) return Log::Warn(this, "Skipping trophy reward because a CollectablesViewAssetsManager was NULL");
  AddSeparator(Separator);
  auto* view = Views->GetCollectablesTrophyInstance(List());
  if (!view) return;
  view->SetReward(trophy, *pictures);
  _children.emplace_back(&view->Owner());
}

}  // namespace qs::rewards
