/*
 * Builds the items of the missions list from one set of view models and passes their events on to
 * the presenter. SetMissions clears the container and then adds items group by group, so the order
 * of the Add calls is the order of the list: one tab's missions if the hub is enabled, otherwise
 * the full list. The items come from two providers, one of them for timed objectives, and are set
 * up after they have been made. An item that expands is scrolled into view by a routine, which
 * gives way to the player's touch.
 */
#include "client/features/missions/screen/missions_view.h"

#include <algorithm>
#include <cmath>
#include <tuple>
#include <utility>

#include "client/core/utils/screen/rect_transform_extensions.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/mission_display_type.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/mission_reward_multiplier.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"

namespace qs::missions {
namespace {

using seasons::SeasonsViewState;

// Passes each `from` event on as a `to` event. The lambda holds `to` by reference, so `to` must
// live as long as the subscription; the calls below pass an event of the same view that owns the
// subscription.
template <class... Args>
void Forward(Event<Args...>& from, const Component& view, Event<Args...>& to) {
  from += {&view, [&to](Args... args) { to(std::forward<Args>(args)...); }};
}

// Those of the open game come first, then the most advanced ones, then those that can be played.
auto ListOrder(const std::shared_ptr<ActiveObjective>& objective) {
  // An objective without games counts as not of the current game and as locked, because any_of is
  // false and all_of is true for an empty range.
  const bool isOfCurrentGame = std::ranges::any_of(objective->Games, &GameInfo::IsCurrentGame);
  const bool isLocked = std::ranges::all_of(objective->Games, &GameInfo::IsLocked);
  // A target of 0 has no progress, and NaN cannot be sorted.
  const float progress = std::isnan(objective->Progress) ? 0 : objective->Progress;
  // Tuples compare from left to right and false comes before true, hence the negations. The
  // current game at 0.1 gives (false, -0.1, ...) and precedes another at 0.9 with (true, -0.9,
  // ...). Being locked decides only between equal progress, so a locked mission at 0.5 still
  // precedes a playable one at 0.4.
  return std::tuple(!isOfCurrentGame, -progress, isLocked);
}

// Null if nothing raises the rewards of missions of this kind.
std::shared_ptr<const MissionRewardMultiplier> MultiplierOf(const ActiveObjective& objective,
                                                            const MissionsViewModel& missions) {
  const auto& all = missions.MultiplierRewardTypes;
  // If several multipliers fit the kind, the first one counts.
  const auto found =
      std::ranges::find(all, objective.MissionType, [](const auto& each) { return each->MissionDisplayType; });
  return found == all.end() ? nullptr : *found;
}

}  // namespace

void MissionsView::Initialize() {
  SeasonsSubView::Initialize();
  // The content stays hidden until the presenter passes on the loading state. The messages are
  // switched off too, as nothing is known about the missions before the first SetMissions.
  SetMissionsLoadingInProgress(true);
  NoActiveMissionsWarning->SetActive(false);
  AllMissionsFinishedMessage->SetActive(false);
  GetMissionsFailedMessage->SetActive(false);
}

void MissionsView::SetMissionsLoadingInProgress(bool isLoading) {
  ContentPanel->SetActive(!isLoading);
  LoadingPanel->SetActive(isLoading);
}

// The loop ends when the container is empty, so it relies on DestroyNow removing the child at
// once. A removal put off to the end of the frame would leave the count unchanged and the loop
// endless.
void MissionsView::SetMissions(const MissionsViewModel& missions) {
  while (const int count = ListContainer->ChildCount()) DestroyNow(ListContainer->Child(count - 1));
  GetMissionsFailedMessage->SetActive(!missions.AreMissionsAvailable);
  if (_isHubEnabled) {
    ShowTab(missions);
  } else {
    ShowAll(missions);
  }
}

void MissionsView::ShowAll(const MissionsViewModel& missions) {
  // A failed fetch also yields no missions, but it is not counted as empty, so neither message
  // below joins the one about the failure. Otherwise an empty list shows one of the two, depending
  // on whether a mission has been completed.
  const bool isEmpty = missions.AreMissionsAvailable && !missions.HasActiveMissions();
  NoActiveMissionsWarning->SetActive(isEmpty && !missions.AreAnyMissionsCompleted);
  AllMissionsFinishedMessage->SetActive(isEmpty && missions.AreAnyMissionsCompleted);

  // An expired chase that diamonds can revive is placed above the daily missions, and one that
  // cannot goes to the end. The two conditions exclude each other, so it is added once at most.
  const bool canRevive = missions.ExpiredMissionChase && missions.ExpiredMissionChase->IsResettableWithDiamonds();
  AddPremiumMission(missions);
  AddMissionChase(missions);
  if (canRevive) AddExpiredMissionChase(missions);
  AddDailyMissions(missions, missions.ActiveObjectives);
  if (!canRevive) AddExpiredMissionChase(missions);
}

void MissionsView::ShowTab(const MissionsViewModel& missions) {
  std::vector<std::shared_ptr<ActiveObjective>> timed, untimed;
  // Splits the objectives without changing their order within each half, which matters for the
  // stable sort in AddDailyMissions.
  for (const auto& each : missions.ActiveObjectives) (each->IsTimedObjective ? timed : untimed).push_back(each);

  bool hasMissions = true;
  switch (SubViewState) {
    case SeasonsViewState::Missions:
      hasMissions = !missions.ActiveObjectives.empty();
      AddDailyMissions(missions, std::move(untimed));
      break;
    case SeasonsViewState::SpecialMissions:
      hasMissions = missions.FrenzyMission || missions.ExpiredMissionChase || missions.MissionChase ||
                    missions.PremiumMission || !timed.empty();
      AddPremiumMission(missions);
      AddFrenzyMission(missions);
      AddMissionChase(missions);
      AddDailyMissions(missions, std::move(timed));
      AddExpiredMissionChase(missions);
      break;
    case SeasonsViewState::BoltOnMissions:
      // The persistence missions get the footer without the timer.
      FooterPanel->SetActive(true);
      FooterPanelWithTimer->SetActive(false);
      hasMissions = !missions.PersistenceMissions.empty();
      for (const auto& each : missions.PersistenceMissions) AddPersistenceMission(missions, each);
      break;
    // Another tab adds no items, and `hasMissions` stays true, so no warning appears there.
    default:
      break;
  }
  // If the missions could not be fetched, only the message about that is shown.
  NoActiveMissionsWarning->SetActive(missions.AreMissionsAvailable && !hasMissions);
}

// Makes the item and returns it as a T, or null if the provider has none or it is of another type.
// Callers must check for null before they initialize it.
template <class T>
T* MissionsView::AddItem(const MissionsViewModel& missions, const std::shared_ptr<ActiveObjective>& objective) {
  const auto& timers = missions.TimedMissionObjectiveViewModels;
  const auto timer = timers.find(objective);
  // An objective with a timer view model gets its item from the provider for timed ones.
  const auto& provider = timer == timers.end() ? Items : TimedItems;
  IMissionListItemView* item = provider->GetMissionListItemView(*objective, *ListContainer);
  if (!item) return nullptr;
  // Having a timer is not enough; the objective must also support timed objectives. The timer is
  // set before the caller's own Initialize.
  if (timer != timers.end() && TimedMissionObjectivesExtensions::IsTimedObjectivesSupported(*objective)) {
    item->InitialiseTimedObjective(timer->second);
  }
  T* expected = dynamic_cast<T*>(item);
  if (expected) Forward(item->GameSelected, *this, GameSelected);
  return expected;
}

IDailyMissionListItemView* MissionsView::AddDailyItem(const MissionsViewModel& missions,
                                                      const std::shared_ptr<ActiveObjective>& objective,
                                                      bool useQuantityForCollectableCards) {
  auto* item = AddItem<IDailyMissionListItemView>(missions, objective);
  if (!item) return nullptr;
  item->Initialize(objective, MultiplierOf(*objective, missions),
                   MissionAssets->GetIconTemplate(objective->IconTemplateName), useQuantityForCollectableCards);
  item->ShowZarnelLockedTooltip += {this, &MissionsView::ShowTooltip};
  item->ExpansionHappened += {this, &MissionsView::OnExpansionHappened};
  return item;
}

void MissionsView::AddDailyMissions(const MissionsViewModel& missions,
                                    std::vector<std::shared_ptr<ActiveObjective>> objectives) {
  // Works on the vector passed by value, so the view models keep their order. The stable sort
  // leaves objectives with equal keys as they came, and so a rebuild does not shuffle them.
  std::ranges::stable_sort(objectives, {}, ListOrder);
  for (const auto& each : objectives) AddDailyItem(missions, each, false);
}

void MissionsView::AddPremiumMission(const MissionsViewModel& missions) {
  if (!missions.PremiumMission) return;
  auto* item = AddItem<IPremiumMissionListItemView>(missions, missions.PremiumMission->CurrentObjective);
  if (!item) return;
  item->Initialize(*missions.PremiumMission);
  Forward(item->ShowInfoPopup, *this, ShowPremiumMissionsInfoPopup);
  Forward(item->GetMoreClicked, *this, OpenDiamondShop);
  Forward(item->ShowDiamondConfirmationPopup, *this, ShowDiamondConfirmationPopup);
}

void MissionsView::AddMissionChase(const MissionsViewModel& missions) {
  if (!missions.MissionChase) return;
  auto* item = AddItem<IMissionChaseListItemView>(missions, missions.MissionChase->CurrentObjective);
  if (item) item->Initialize(*missions.MissionChase);
}

void MissionsView::AddExpiredMissionChase(const MissionsViewModel& missions) {
  if (!missions.ExpiredMissionChase) return;
  // Does not go through AddItem, which needs an objective. Accordingly there is no timer, and no
  // selected game is passed on from this item.
  auto* item = Items->GetExpiredMissionListItemView(MissionDisplayType::MissionChase, *ListContainer);
  if (!item) return;
  item->Initialize(*missions.ExpiredMissionChase);
  Forward(item->GetMoreClicked, *this, OpenDiamondShop);
  Forward(item->ShowDiamondConfirmationPopup, *this, ShowDiamondConfirmationPopup);
}

void MissionsView::AddFrenzyMission(const MissionsViewModel& missions) {
  if (!missions.FrenzyMission) return;
  auto* item = AddItem<IFrenzyMissionListItemView>(missions, missions.FrenzyMission->ActiveObjective);
  if (!item) return;
  item->Initialize(*missions.FrenzyMission);
  item->ShowZarnelLockedTooltip += {this, &MissionsView::ShowTooltip};
}

void MissionsView::AddPersistenceMission(const MissionsViewModel& missions,
                                         const PersistenceMissionViewModel& mission) {
  const bool isLabOverdrive = LabOverdriveMissionExtensions::IsPersistentLabOverdrive(mission.PersistenceMission);
  auto* item = AddDailyItem(missions, mission.CurrentObjective, isLabOverdrive);
  // The cast of a null pointer gives null, so this also covers the case that no daily item was
  // made.
  if (auto* persistence = dynamic_cast<IPersistenceMissionListItem*>(item)) {
    persistence->SetupPersistenceMission(mission);
  }
}

void MissionsView::ShowTooltip(int requiredZarnel, RectTransform& origin) {
  ZarnelRequiredTooltip->Show(requiredZarnel, effects::CollectionItemType::Zarnel);
  RectTransform& tooltip = ZarnelRequiredTooltip->Rect();
  tooltip.SetAnchoredPosition(utils::RectTransformExtensions::GetRelativePosition(origin, tooltip, 0.5f).Flat());
}

void MissionsView::OnExpansionHappened(RectTransform& item) {
  // Without this, the routines of two expansions in quick succession would pull the content
  // towards different targets.
  StopRoutine(_scrolling);
  _scrolling = StartRoutine(ScrollTo(&item));
  ExpansionHappened();
}

// Takes a handle because the list can be rebuilt while it scrolls; the handle then tests as false
// and the routine ends. The target is worked out anew in each frame, so it follows an item that is
// still growing.
Routine MissionsView::ScrollTo(Handle<RectTransform> item) {
  Engine& engine = Engine::Current();
  RectTransform& content = *ListScrollView->Content;
  for (float secondsLeft = FocusTime; secondsLeft > 0; secondsLeft -= engine.Time().Delta) {
    // A touch means that the player scrolls.
    if (!item || engine.Get<InputSystem>().PrimaryPressed()) co_return;
    const float top = item->LocalPosition().Y + item->LocalRectangle().YMax();
    const float range = std::max(0.0f, content.Size().Y - ListScrollView->View().Size().Y);
    // Puts the item's top edge at the top of the view as far as the content allows. With content
    // of 1000 and a view of 400 the range is 600: a top of -250 gives 250, and a top of -900 gives
    // 600 instead of 900. Content shorter than the view has a range of 0 and does not move.
    const float target = top > 0 ? 0 : std::min(range, -top);
    const Vector2 position = content.AnchoredPosition();
    // Each frame covers a share of what is left: with a share of 0.1, a distance of 250 shrinks by
    // 25, then by 22.5. Clamping the share to 1 keeps a long frame from overshooting.
    content.SetAnchoredPosition({position.X, Lerp(position.Y, target, Clamp01(FocusSpeed * engine.Time().Delta))});
    co_yield Wait::NextFrame();
  }
}

void MissionsView::OnDisabled() {
  // The scroll view or its content may already be gone when this is called. If they are there, the
  // list goes back to the top for the next time and keeps its horizontal position.
  if (!ListScrollView || !ListScrollView->Content) return;
  RectTransform& content = *ListScrollView->Content;
  content.SetAnchoredPosition({content.AnchoredPosition().X, 0});
}

}  // namespace qs::missions
