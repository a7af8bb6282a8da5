/*
 * Groups rewards into items, lays them out in a row and fades them in one by one. ConfigureView
 * creates a view for each group, collects transparent canvas groups in _items and lets their
 * number choose the layout. One routine then fades in the items and finally the background, while
 * another scrolls along if the row is scrollable. A claim stops the fade and raises an event with
 * the button's position. Calls that arrive after Dispose are ignored by the spinner and claim
 * button.
 */
#include "client/features/rewards/popups/uncollected_rewards_view.h"

#include <algorithm>

#include "api/shared/records.h"
#include "base/ordered_map.h"
#include "client/features/charms/uncollected_rewards_view_model.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/engine.h"
#include "engine/scene/game_object.h"

namespace qs::rewards {
namespace {

constexpr float kScrollDelay = 0.4f;
constexpr Vector2 kLeftAnchor{0, 0.5f};

[[maybe_unused]] const bool kHasRewardsSkeleton =
    FinishSkeleton<UncollectedRewardsView>([](UncollectedRewardsView& view) {
      view.LandscapeConfigurations.Clear();
      view.PortraitConfigurations.Clear();
      view.ScrollArea->SetEnabled(false);
      view.LeftScrollEdge->SetActive(false);
      view.RightScrollEdge->SetActive(false);
      view.ProgressSpinner->SetActive(false);
      // A scroll area may lack either scrollbar, hence the null test.
      for (const auto* bar : {&view.ScrollArea->HorizontalScrollbar, &view.ScrollArea->VerticalScrollbar}) {
        if (*bar) (*bar)->Owner().SetActive(false);
      }
    });

// Rewards with the same key share an item.
std::string KeyOf(const WrappedReward& reward) {
  // Only two types have a finer key; the rest return "" and share one item per type. A failed cast
  // or a missing value also gives "". Two fragments of type "a" and one of "b" make two items.
  switch (reward.Type) {
    case WrappedRewardType::LiveOpsCollectible: {
      const auto collectible = std::dynamic_pointer_cast<api::shared::ILiveOpsCollectibleReward>(reward.Reward);
      return collectible && collectible->Value ? collectible->Value->CollectibleInternalName : "";
    }
    case WrappedRewardType::CharmFragment: {
      const auto fragment = std::dynamic_pointer_cast<api::shared::ICurrencyReward>(reward.Reward);
      return fragment && fragment->Value ? fragment->Value->Type : "";
    }
    default:
      return "";
  }
}

bool IsWildcard(const WrappedReward& reward) {
  const auto box = std::dynamic_pointer_cast<api::shared::ICollectablesBoxReward>(reward.Reward);
  return box && box->Value && box->Value->Wildcard;
}

using Items = std::vector<WrappedRewardList>;

// Keeps the order of the rewards within a group, while the groups follow the map's iteration
// order. A group is created by its first reward and so is never empty, which is why callers may
// use front().
template <class Key, class KeyOfReward>
Items GroupBy(const WrappedRewardList& rewards, KeyOfReward keyOf) {
  OrderedMap<Key, WrappedRewardList> groups;
  for (const auto& each : rewards) groups[keyOf(*each)].push_back(each);
  Items items;
  for (const auto& group : groups) items.push_back(group.second);
  return items;
}

// All ordinary boxes share an item, and each wildcard has its own.
Items BoxItems(const WrappedRewardList& boxes) {
  Items items;
  // The flag is equal throughout a group, so the first box speaks for all. Two ordinary boxes and
  // two wildcards give three items: one of two boxes and two of one.
  for (const WrappedRewardList& alike : GroupBy<bool>(boxes, IsWildcard)) {
    if (IsWildcard(*alike.front())) {
      for (const auto& each : alike) items.push_back({each});
    } else {
      items.push_back(alike);
    }
  }
  return items;
}

Items ItemsFor(const WrappedRewardList& rewards) {
  Items items;
  for (const WrappedRewardList& alike :
       GroupBy<WrappedRewardType>(rewards, [](const WrappedReward& each) { return each.Type; })) {
    const bool areBoxes = alike.front()->Type == WrappedRewardType::CollectableBox;
    // Either branch yields a temporary list that lives until the loop ends, so its elements can be
    // moved out.
    for (auto& each : areBoxes ? BoxItems(alike) : GroupBy<std::string>(alike, KeyOf)) items.push_back(std::move(each));
  }
  return items;
}

}  // namespace

void UncollectedRewardsView::Initialize() {
  RootView::Initialize();
  ClaimButton->Clicked += {this, &UncollectedRewardsView::HandleClaimButtonClick};
}

void UncollectedRewardsView::Dispose() {
  // A claim may still be running when the view goes away. SetProgressSpinnerStatus and
  // AllowAnotherClaim check this flag before they touch a widget.
  _isDisposed = true;
  RootView::Dispose();
}

void UncollectedRewardsView::ConfigureView(std::shared_ptr<charms::UncollectedRewardsViewModel> viewModel) {
  Background->SetAlpha(0);
  for (const WrappedRewardList& each : ItemsFor(viewModel->WrappedRewards())) AddRewardView(each, viewModel);
  // Must come after the loop, since the layout is chosen by the number of entries in _items.
  ApplyLayout();
  // With the manual setting, items and background stay transparent until StartShowView is called.
  if (!StartShowViewManually) StartShowView();
}

void UncollectedRewardsView::AddRewardView(const WrappedRewardList& rewards, const IRewardView::ViewModel& viewModel) {
  const WrappedRewardType type = rewards.front()->Type;
  IRewardView* view = RewardViews->GetRewardInstance(type, RewardsContainer->Owner());
  // A type without a view gets no place in the row and does not count towards the layout.
  if (!view) return;
  view->ConfigureWithTotalAmount(WrappedRewardExtension::ToRawRewards(rewards), viewModel, nullptr);

  GameObject& item = view->Transform().Owner();
  // Each canvas group inside a pack's view becomes an item of its own, so three of them fade in
  // separately and count as three. Without any, the whole view is treated as one item, like other
  // types.
  if (type == WrappedRewardType::RewardPack) {
    const auto orbs = item.GetAllInChildren<CanvasGroup>();
    for (CanvasGroup* each : orbs) ConfigureRewardView(type, *each);
    if (!orbs.empty()) return;
  }
  ConfigureRewardView(type, item.GetOrAdd<CanvasGroup>());
}

void UncollectedRewardsView::ConfigureRewardView(WrappedRewardType, CanvasGroup& group) {
  group.SetAlpha(0);
  _items.push_back(&group);
}

void UncollectedRewardsView::ApplyLayout() {
  for (const auto& each : IsPortrait() ? PortraitConfigurations : LandscapeConfigurations) {
    // The first configuration with enough room wins, so smaller maximums should come first: with 3
    // and 6, four items take the second. If none is large enough, width and scrolling stay
    // unchanged.
    if (*each->MaximumRewardsCount < std::ssize(_items)) continue;
    MainContainerRectTransform->SetSize(Axis::Horizontal, each->RewardsViewWidth);
    ScrollArea->SetEnabled(each->EnableScroll);
    return;
  }
}

void UncollectedRewardsView::StartShowView() { _showcase = StartRoutine(ShowRewards()); }

Routine UncollectedRewardsView::ShowRewards() {
  co_yield Wait::EndOfFrame();
  if (ScrollArea->IsEnabled()) {
    // Pins the row to the middle of the left side, so that it starts at the left edge and extends
    // to the right.
    RewardsContainer->SetAnchors(kLeftAnchor, kLeftAnchor);
    RewardsContainer->SetPivot(kLeftAnchor);
    _usesScrollEdges = true;
    _isPresenting = true;
    StartRoutine(ScrollToEnd());
  }
  // Works on a copy, so the background can fade in last without being counted in _items, whose
  // size sets the scroll duration.
  std::vector groups = _items;
  groups.push_back(Background);
  for (const Handle<CanvasGroup>& each : groups) {
    // The handle is tested again each frame because a group may be destroyed while the routine
    // waits; the next one then follows. A duration of 0 skips the loop, and with it the division.
    for (float elapsed = 0; each && elapsed < AnimationDuration; elapsed += Engine::Current().Time().Delta) {
      each->SetAlpha(elapsed / AnimationDuration);
      co_yield Wait::EndOfFrame();
    }
    // The loop ends before it reaches full alpha, so the last step is set here.
    if (each) each->SetAlpha(1);
  }
  _isPresenting = false;
}

// Follows the items as they appear.
Routine UncollectedRewardsView::ScrollToEnd() {
  co_yield Wait::ForSeconds(kScrollDelay);
  // Six items scroll for four animation lengths. With two or fewer the duration is not positive,
  // so the loop is skipped and the position jumps to the end.
  const float duration = static_cast<float>(std::ssize(_items) - 2) * AnimationDuration;
  for (float elapsed = 0; elapsed < duration; elapsed += Engine::Current().Time().Delta) {
    ScrollArea->SetNormalizedPosition(Axis::Horizontal, elapsed / duration);
    co_yield Wait::EndOfFrame();
  }
  ScrollArea->SetNormalizedPosition(Axis::Horizontal, 1);
}

void UncollectedRewardsView::OnLateUpdate() {
  if (!_usesScrollEdges) return;
  const float position = ScrollArea->NormalizedPosition(Axis::Horizontal);
  // The right edge also waits for the presentation to end, whereas the left one depends on the
  // position alone.
  RightScrollEdge->SetActive(position <= MinRightmostNormalisedPosition && !_isPresenting);
  LeftScrollEdge->SetActive(position >= MinLeftmostNormalisedPosition);
}

void UncollectedRewardsView::HandleClaimButtonClick() {
  StopRoutine(_showcase);
  // Disabled before the event is raised, so a second click cannot start another claim until
  // AllowAnotherClaim is called.
  ClaimButton->Interactable = false;
  CollectButtonPressed(ClaimButton->Rect().Position());
}

void UncollectedRewardsView::SetProgressSpinnerStatus(bool isShown) {
  if (!_isDisposed) ProgressSpinner->SetActive(isShown);
}

void UncollectedRewardsView::AllowAnotherClaim() {
  if (!_isDisposed) ClaimButton->Interactable = true;
}

}  // namespace qs::rewards
