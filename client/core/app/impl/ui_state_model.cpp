/*
 * Keeps a table of UI states, each active or not, and derives from the active ones a single
 * snapshot of what the interface currently allows. A change first flips table entries through
 * SetActive(), and Publish() then builds a new snapshot and sets it as the bindable value. Changes
 * that belong together are applied before one Publish(), so listeners see them as one step. The
 * snapshot mixes two rules: layer, location and notifications come from one top state, while the
 * other properties combine all active states.
 */
#include "client/core/app/impl/ui_state_model.h"

#include <algorithm>

#include "base/enum_name.h"
#include "base/exception.h"

namespace qs::app {
namespace {

// Plain integers, so that the table rows below can join several flags with |.
constexpr int kDisablesCrm = static_cast<int>(ActionFlag::DisablesCrm);
constexpr int kAllowNotifications = static_cast<int>(ActionFlag::AllowNotifications);
constexpr int kDisablesTopbar = static_cast<int>(ActionFlag::DisablesTopbar);
constexpr int kHidesTopbar = static_cast<int>(ActionFlag::HidesTopbar);
constexpr int kIsFullscreen = static_cast<int>(ActionFlag::IsFullscreen);

// Order matters: the last active state with a layer in this table is the player's location.
const UIStateDefinition kDefinitions[] = {
    {UIState::None, kDisablesCrm | kDisablesTopbar | kHidesTopbar, UILayer::Root},
    {UIState::Preloader, kDisablesCrm | kDisablesTopbar | kHidesTopbar, UILayer::Root},
    {UIState::Game, kAllowNotifications, UILayer::Root},
    {UIState::IsPlaying, kDisablesCrm | kAllowNotifications | kDisablesTopbar},
    {UIState::Spinning, 0},
    {UIState::Lobby, kAllowNotifications, UILayer::Root},
    {UIState::ShowingLoadingPanel, kDisablesCrm | kDisablesTopbar, UILayer::Root},
    {UIState::ShowingInvisibleInputBlocker, 0},
    {UIState::LobbyMaximised, kDisablesCrm},
    {UIState::Notification, kDisablesCrm | kAllowNotifications},
    {UIState::GamePreloader, kDisablesCrm | kDisablesTopbar | kHidesTopbar, UILayer::Root},
    {UIState::ScreenLayer, kDisablesCrm, UILayer::Screen},
    {UIState::Missions, kDisablesCrm | kHidesTopbar, UILayer::Screen},
    {UIState::BoltOnMissions, kDisablesCrm | kHidesTopbar, UILayer::Screen},
    {UIState::SpecialMissions, kDisablesCrm, UILayer::Screen},
    {UIState::SeasonalChallenges, kDisablesCrm, UILayer::Screen},
    {UIState::Rewards, kDisablesCrm | kHidesTopbar, UILayer::Screen},
    {UIState::Leaderboard, kDisablesCrm | kHidesTopbar, UILayer::Screen},
    {UIState::SeasonNew, kDisablesCrm | kDisablesTopbar, UILayer::Screen},
    {UIState::ZarnelHeadStart, kDisablesCrm | kDisablesTopbar, UILayer::Screen},
    {UIState::ZarnelStrikes, kDisablesCrm, UILayer::Screen},
    {UIState::DealsMenuOpened, kDisablesCrm, UILayer::Screen},
    {UIState::BottomBarExpanded, 0},
    {UIState::Popup, kDisablesCrm, UILayer::Popup},
    {UIState::PopupLayer, kDisablesCrm, UILayer::Popup},
    {UIState::ConfirmationLayer, kDisablesCrm, UILayer::Popup},
    {UIState::Constellation, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::PlanetPopup, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::StarCompletePopup, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::StarscapesHome, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::StarscapesSector, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::StarscapesPlanetShop, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::PersistenceSpaceMap, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::UncollectedRewards, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::CollectablesHome, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::CollectablesTrade, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::CharmsHub, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::MissionProgressPack, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::PopupLayerUpper, kDisablesCrm, UILayer::Popup},
    {UIState::ServerInvokedPopup, kDisablesCrm, UILayer::ServerInvokedPopup},
    {UIState::RewardPackReveal, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::LiveOps, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::PersistenceV3, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::Profile, kDisablesCrm, UILayer::Popup},
    {UIState::Upsale, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::WaitForAdRewards, kDisablesCrm, UILayer::Popup},
    {UIState::WaitingForAds, kDisablesCrm, UILayer::Popup},
    {UIState::PassThroughState, kDisablesCrm, UILayer::Popup},
    {UIState::PiggyBankPopup, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::Tutorial, kDisablesCrm, UILayer::Tutorial},
    {UIState::TutorialLayer, kDisablesCrm, UILayer::Tutorial},
    {UIState::LegacyTutorialLayer, kDisablesCrm, UILayer::Tutorial},
    {UIState::ChangeOrientationPrompt, kDisablesCrm, UILayer::ChangeOrientationPrompt},
    {UIState::NetworkLoss, kDisablesCrm, UILayer::Error},
    {UIState::ServerBusy, kDisablesCrm, UILayer::Error},
    {UIState::Error, kDisablesCrm, UILayer::Error},
    {UIState::FrenzyIntro, kDisablesCrm, UILayer::Popup},
    {UIState::JackpotTower, kDisablesCrm | kIsFullscreen, UILayer::Popup},
    {UIState::DialADeal, kDisablesCrm | kIsFullscreen, UILayer::Popup},
};

}  // namespace

void UIStateModel::UpdateState(UIState state, bool isActive) {
  SetActive(state, isActive);
  Publish();
}

// A state that is missing from the table counts as inactive here, whereas SetActive() throws for
// it.
bool UIStateModel::GetActiveStatus(UIState state) const {
  return std::ranges::any_of(_states, [&](const auto& each) { return each.State == state && each.IsActive; });
}

// Both switches share one snapshot, so listeners never get one in which only the first has
// happened. The old state is switched off first, so a change from a state to itself leaves it
// active. StateChanged is raised last, when State() already holds the new snapshot.
void UIStateModel::ChangeState(UIState from, UIState to) {
  SetActive(from, false);
  SetActive(to, true);
  Publish();
  StateChanged(from, to);
}

// The entries are applied in order, so the last one wins if a state occurs twice. An empty list
// changes nothing in the table but still publishes a snapshot.
void UIStateModel::UpdateStates(const std::vector<UIStateActiveStatus>& states) {
  for (const auto& each : states) SetActive(each.State, each.IsActive);
  Publish();
}

// Searches from the front, so of several active states in one layer the first in table order is
// returned, while Publish() takes the last. With Popup and Profile active, this gives Popup for
// the popup layer, but the published location is Profile. None means that the layer has no active
// state.
UIState UIStateModel::GetLocationOfLayer(UILayer layer) const {
  const auto found =
      std::ranges::find_if(_states, [&](const auto& each) { return each.Layer == layer && each.IsActive; });
  return found != _states.end() ? found->State : UIState::None;
}

// Copying the table anew drops all former activity. UpdateState() then publishes a single snapshot
// with Preloader as the location, in which popups are not allowed and the topbar is both hidden
// and disabled. StateChanged is not raised.
void UIStateModel::Reset() {
  _states.assign(std::begin(kDefinitions), std::end(kDefinitions));
  UpdateState(UIState::Preloader, true);
}

// Only flips the entry. The caller has to call Publish() afterwards, or listeners keep the old
// snapshot. A state without a table row throws before anything is changed by this call.
void UIStateModel::SetActive(UIState state, bool isActive) {
  const auto found = std::ranges::find(_states, state, &UIStateDefinition::State);
  if (found == _states.end()) throw InvalidOperationException(EnumName(state) + " is no state to be switched");
  found->IsActive = isActive;
}

bool UIStateModel::HasActive(ActionFlag flag) const {
  return std::ranges::any_of(_states, [&](const auto& each) { return each.IsActive && each.HasFlag(flag); });
}

void UIStateModel::Publish() {
  // A new object for each change: former snapshots are shared as const with whoever holds them and
  // must not change in their hands.
  auto state = std::make_shared<StateProperties>();
  // The reverse search finds the last active row that has a layer. Rows without one, such as
  // IsPlaying, cannot become the location but still count for the combined flags below.
  const auto top =
      std::find_if(_states.rbegin(), _states.rend(), [](const auto& each) { return each.IsActive && each.Layer; });
  // If no active state has a layer, these three properties keep the defaults of StateProperties.
  if (top != _states.rend()) {
    state->Layer = *top->Layer;
    state->Location = top->State;
    state->AreNotificationsEnabled = top->HasFlag(ActionFlag::AllowNotifications);
  }
  // One active state with the flag is enough, wherever it stands in the table. With Game and
  // IsPlaying active, the location is Game and its row allows notifications, but IsPlaying still
  // forbids popups and disables the topbar. The topbar stays visible, because neither row hides
  // it.
  state->CanPopupsBeShown = !HasActive(ActionFlag::DisablesCrm);
  state->IsTopbarVisible = !HasActive(ActionFlag::HidesTopbar);
  state->IsTopbarEnabled = !HasActive(ActionFlag::DisablesTopbar);
  state->IsFullscreen = HasActive(ActionFlag::IsFullscreen);
  _state.Set(std::move(state));
}

}  // namespace qs::app
