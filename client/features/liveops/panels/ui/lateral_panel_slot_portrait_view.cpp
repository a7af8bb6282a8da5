/*
 * Folds the portrait panel of a slot game into a counter button and unfolds it again. SetExpanded
 * records the new state and triggers WidgetAnimator; the animator's event then calls ShowCanvas,
 * which swaps the two canvases and ends _isAnimating. Events, the offer, the progress pack and the
 * frenzy button feed the count in SetUpCollapseButton.
 */
#include "client/features/liveops/panels/ui/lateral_panel_slot_portrait_view.h"

#include <utility>

#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/motion/animator_script.h"
#include "engine/scene/game_object.h"
#include "engine/ui/hit_test.h"

template class qs::KnownComponent<qs::liveops::LateralPanelSlotPortraitView>;

namespace qs::liveops {
namespace {

constexpr std::size_t kMaximumNumber = 99;
constexpr const char* kSetToLiveOps = "SetToLiveOps";
constexpr const char* kSetToButton = "SetToButton";
constexpr const char* kToggleLiveOpsCanvas = "ToggleLiveOpsCanvas";
constexpr const char* kToggleButtonCanvas = "ToggleButtonCanvas";

// The constant exists for its initialiser, which ties each trigger to the event that Initialize
// listens for. ShowCanvas, and with it the end of _isAnimating, depends on those events.
const bool kIsFoldingScripted = [] {
  AnimatorScript::Add(AnimatorStimulus::Trigger(kSetToLiveOps), kToggleLiveOpsCanvas);
  AnimatorScript::Add(AnimatorStimulus::Trigger(kSetToButton), kToggleButtonCanvas);
  return true;
}();

}  // namespace

std::string LateralPanelSlotPortraitView::TextOfCount(std::size_t count) {
  // The cap starts above 99: a count of 99 gives "99" and 100 gives "+99".
  return count > kMaximumNumber ? "+99" : std::to_string(count);
}

void LateralPanelSlotPortraitView::Initialize() {
  LateralPanelSlotView::Initialize();
  FrenzyButton->SlotButtonStatusChanged += {this, &LateralPanelSlotPortraitView::OnFrenzyButtonChanged};
  CollapsableButton->Owner().SetActive(false);
  CollapsableButton->Clicked += {this, &LateralPanelSlotPortraitView::Expand};
  WidgetAnimator->AddListener(kToggleLiveOpsCanvas, {this, [this] { ShowCanvas(true); }});
  WidgetAnimator->AddListener(kToggleButtonCanvas, {this, [this] { ShowCanvas(false); }});
}

void LateralPanelSlotPortraitView::Configure(LateralPanelConfig config) {
  LateralPanelSlotView::Configure(std::move(config));
  // Comes after the base has built the event buttons, because SetExpanded triggers each of them.
  if (Config().HasActiveEvents) SetExpanded(true);
}

void LateralPanelSlotPortraitView::InitializeSidePanel() {
  LateralPanelSlotView::InitializeSidePanel();
  SetUpCollapseButton();
}

void LateralPanelSlotPortraitView::SetIsProgressPackAvailable(bool isAvailable) {
  LateralPanelSlotView::SetIsProgressPackAvailable(isAvailable);
  SetUpCollapseButton();
}

void LateralPanelSlotPortraitView::SetUpCollapseButton() {
  // Each true condition adds one: 3 events, an offer and the progress pack without the frenzy
  // button give 5.
  const std::size_t count = Events->EventViews().size() + HasCrmButton() + FrenzyButton->IsSlotButtonActive() +
                            Config().IsProgressPackAvailable;
  CollapsableButton->Owner().SetActive(count > 0);
  CounterText->SetText(TextOfCount(count));
  // An offer that appears while the panel is folded has missed the call in SetExpanded, so it is
  // told here.
  if (HasCrmButton() && _isCollapsed) CrmInSlot->Collapsed();
}

void LateralPanelSlotPortraitView::OnHasCrmButtonChanged(bool hasButton) {
  SetUpCollapseButton();
  if (hasButton && !Config().HasActiveEvents) Expand();
}

void LateralPanelSlotPortraitView::OnFrenzyButtonChanged(bool isShown) {
  SetUpCollapseButton();
  if (!isShown) return;
  MainPanel->SetActive(true);
  Expand();
}

void LateralPanelSlotPortraitView::Expand() {
  // Ignores requests until ShowCanvas has run, so that a second press does not restart a change
  // that is under way.
  if (!_isAnimating) SetExpanded(true);
}

bool LateralPanelSlotPortraitView::TryClose() {
  if (_isCollapsed) return false;
  SetExpanded(false);
  return true;
}

void LateralPanelSlotPortraitView::SetExpanded(bool isExpanded) {
  _isCollapsed = !isExpanded;
  _isAnimating = true;
  if (isExpanded) {
    for (const auto& each : Events->EventViews()) each->ButtonAnimator->SetTrigger("In");
    CrmInSlot->UnCollapsed();
  } else {
    CrmInSlot->Collapsed();
  }
  // The event buttons follow the folding, because this class's ChangeEnabledState reaches only
  // CollapsableButton.
  Events->ChangeEnabledState(isExpanded);
  WidgetAnimator->SetTrigger(isExpanded ? kSetToLiveOps : kSetToButton);
}

void LateralPanelSlotPortraitView::ShowCanvas(bool isExpanded) {
  _isAnimating = false;
  ButtonCanvas->SetEnabled(!isExpanded);
  LiveOpsCanvas->SetEnabled(isExpanded);
}

void LateralPanelSlotPortraitView::OnUpdate(float) {
  if (_isCollapsed) return;
  const auto& input = Engine::Current().Get<InputSystem>();
  if (input.PrimaryPressed() && !IsInside(*Container, input.PrimaryPosition(), CameraOf(Owner()))) SetExpanded(false);
}

}  // namespace qs::liveops
