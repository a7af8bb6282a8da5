/*
 * Creates the feature buttons from templates, fills the header row first and the overflow menu
 * after it, and runs that menu. A build goes from DeleteFeatureButtons through
 * CreateNewFeatureButton for each name to ConfigureView, and all three share the count of shown
 * buttons in _featureNumber. SetExpanded is where the menu changes state, whether by the button,
 * TryClose, a press elsewhere or ten idle seconds. OnUpdate handles the closing, and OnLateUpdate
 * refreshes the scroll position and the edge indicators.
 */
#include "client/features/lobby/bottom_bar/ui/lobby_bottom_bar_view.h"

#include <algorithm>

#include "base/exception.h"
#include "base/log/log.h"
#include "client/core/analytics/analytics_source_location.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit_test.h"

namespace qs::lobby {
namespace {

constexpr float kMenuIdleSeconds = 10;
constexpr float kOverflowButtonWidth = 220;
constexpr float kLeftEdge = 0.05f;
constexpr float kRightEdge = 0.95f;

// The count equals the default of MaxFeatureHeaderCapacity, the value that Initialize compares
// with the length of this list.
const bool kHeadersAreGrown =
    AmendSkeleton<LobbyBottomBarView>("_headerConfigurations", {.Count = LobbyBottomBarView::kDefaultHeaderCapacity});

}  // namespace

void LobbyBottomBarView::Initialize() {
  // A mismatch is only logged. ConfigureHeader clamps its choice to the real length of the list.
  if (static_cast<int>(HeaderConfigurations.size()) != *MaxFeatureHeaderCapacity) {
    Log::Warn(this,
              "Error: Bottom Bar Header Configuration length {0} does not match Max Feature Header Capacity {1}. "
              "Please ensure they are equal.",
              HeaderConfigurations.size(), *MaxFeatureHeaderCapacity);
  }
  ExpandButton->Clicked += {this, &LobbyBottomBarView::ToggleMenu};
  BonusReady1->Clicked += {this, &LobbyBottomBarView::OnBonusReadyClicked};
  BonusReady2->Clicked += {this, &LobbyBottomBarView::OnBonusReadyClicked};
}

// The features remove their own buttons too, but a button without a feature would be added again with every build.
void LobbyBottomBarView::DeleteFeatureButtons() {
  _featureNumber = 0;
  // The list is emptied before the first button is removed, and empty handles are skipped.
  for (const auto& each : std::exchange(_buttons, {})) {
    if (each) each->Remove();
  }
}

void LobbyBottomBarView::CreateNewFeatureButton(const std::string& featureName) {
  // Only shown buttons count, so a hidden one uses up no place. With a capacity of 5, five shown
  // buttons bring _featureNumber to 5, and the next button goes to the menu.
  const bool isInHeader = _featureNumber < *MaxFeatureHeaderCapacity;
  const auto* original =
      isInHeader ? FeatureItems->FindHeaderButton(featureName) : FeatureItems->FindScrollButton(featureName);
  if (!original) return;

  auto& button = original->Create(isInHeader ? HeaderContainer.Get() : ScrollContainer.Get());
  // A second button for a type is removed at once, while the first one stays registered.
  if (!TryRegister(button)) return button.Remove();
  _buttons.push_back(&button);
  // Must come after the registration, so that the button can be found in the provider, and before
  // IsActive is read, because the listener may hide the button.
  BottomBarButtonCreated(button.FeatureType());
  if (button.IsActive()) ++_featureNumber;
  if (!isInHeader) button.SetLocation(analytics::AnalyticsSourceLocation::LobbyBottomBarExpanded);
}

// Turns the provider's exception into a logged error, so one duplicate does not stop the rest of
// the build.
bool LobbyBottomBarView::TryRegister(BottomBarFeatureButtonBase& button) {
  try {
    _provider->AddButton(button);
    return true;
  } catch (const ArgumentException& duplicate) {
    Log::Error(this, "{0}", duplicate.Message());
    return false;
  }
}

void LobbyBottomBarView::ConfigureView() {
  ConfigureHeader();
  // With 7 shown buttons and a capacity of 5, inMenu is 2 and the menu needs 2 * 220 = 440 units.
  // A narrower scroll area turns scrolling on. At zero or below, the expand button is hidden.
  const int inMenu = _featureNumber - *MaxFeatureHeaderCapacity;
  ExpandButton->Owner().SetActive(inMenu > 0);
  if (inMenu > 0) {
    if (MenuScroll->Rect().Size().X < static_cast<float>(inMenu) * kOverflowButtonWidth) _scrollEnabled = true;
    MenuScroll->SetEnabled(_scrollEnabled);
  }
  for (const auto& each : HiddenWithoutButtons) each->SetActive(_featureNumber > 0);
}

void LobbyBottomBarView::ConfigureHeader() {
  const int count = static_cast<int>(HeaderConfigurations.size());
  // Entry i serves i + 1 buttons, and the last entry also serves any larger number. With five
  // entries, 3 buttons choose index 2, 8 choose index 4, and none choose index 0. An empty list
  // leaves both spacers at width 0.
  const int chosen = std::max(std::min(_featureNumber, count) - 1, 0);
  float width = 0;
  for (int i = 0; i < count; ++i) {
    const BottomBarHeaderConfiguration& header = HeaderConfigurations[i];
    if (header.VFX) header.VFX->SetActive(i == chosen);
    if (i == chosen) width = header.ElementWidth;
  }
  LeftSpacer->PreferredWidth = width;
  RightSpacer->PreferredWidth = width;
}

void LobbyBottomBarView::IsAttentionNeededChanged(std::int64_t readyBonuses) {
  if (Owner().IsActiveInHierarchy()) BarAnimator->SetBool("IsAttentionNeeded", readyBonuses >= 1);
}

void LobbyBottomBarView::ShowBonusReadyAndDailyWheel(bool show) {
  BonusReadyAndDailyWheel->SetActive(show);
  BonusReadyOnly->SetActive(!show);
}

void LobbyBottomBarView::ToggleMenu() {
  Engine::Current().Get<InputSystem>().IgnoreSecondTap();
  SetExpanded(!_isExpanded);
}

// Returns true only if there was an open menu to close.
bool LobbyBottomBarView::TryClose() {
  if (!_isExpanded) return false;
  SetExpanded(false);
  return true;
}

// Raises one of the two events on every call, even if the state stays the same. TryClose and
// OnUpdate therefore check _isExpanded first, or a closed menu would report another collapse.
void LobbyBottomBarView::SetExpanded(bool isExpanded) {
  _isExpanded = isExpanded;
  _secondsUntilCollapse = kMenuIdleSeconds;
  MenuAnimator->SetBool("isExpanded", isExpanded);
  if (isExpanded) {
    OnExpandButtonClicked();
  } else {
    ExpandButtonCollapsed();
  }
}

void LobbyBottomBarView::OnUpdate(float seconds) {
  if (!_isExpanded) return;
  const auto& input = Engine::Current().Get<InputSystem>();
  // A press outside the menu ends here, before it could restart the countdown below.
  if (input.PrimaryPressed() && !IsOnMenu(input.PrimaryPosition())) return SetExpanded(false);
  if (input.PrimaryPressed() || ScrollPosition() != _horizontalScrollPosition) {
    _horizontalScrollPosition = ScrollPosition();
    _secondsUntilCollapse = kMenuIdleSeconds;
  }
  // The countdown is tested before this frame's time is taken off, so the menu closes on the
  // update after the one that used up the time.
  if (_secondsUntilCollapse <= 0) return SetExpanded(false);
  _secondsUntilCollapse -= seconds;
}

// Inactive areas do not count, so a press where a hidden one lies closes the menu.
bool LobbyBottomBarView::IsOnMenu(Vector2 screenPoint) const {
  const Camera* camera = CameraOf(Owner());
  return std::ranges::any_of(MenuAreas, [&](const Handle<RectTransform>& area) {
    return area->Owner().IsActiveInHierarchy() && IsInside(*area, screenPoint, camera);
  });
}

void LobbyBottomBarView::OnLateUpdate() {
  if (_scrollEnabled) _horizontalScrollPosition = ScrollPosition();
  // With scrolling on, position 0 shows only the right indicator, 0.5 shows both and 1 only the
  // left. With scrolling off, neither shows.
  LeftEdgeIndicator->SetActive(_scrollEnabled && _horizontalScrollPosition >= kLeftEdge);
  RightEdgeIndicator->SetActive(_scrollEnabled && _horizontalScrollPosition <= kRightEdge);
}

}  // namespace qs::lobby
