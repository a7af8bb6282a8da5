/*
 * Drives the button's menu window through animator triggers and turns the animator's answers into
 * events. Setting a trigger only asks for the change; WindowOpened and WindowClosed follow when
 * the animator reports it.
 */
#include "client/features/offers/deals_menu/ui/deals_menu_button_variant.h"

#include <utility>

#include "engine/scene/game_object.h"

namespace qs::offers {
namespace {

constexpr AnimatorHash kOpenWindow = "OpenWindow";
constexpr AnimatorHash kCloseWindow = "CloseWindow";
constexpr AnimatorHash kWindowOpened = "OnWindowOpened";
constexpr AnimatorHash kWindowClosed = "OnWindowClosed";

// The initialiser runs for its side effect: it pairs each trigger with the event that answers it.
// The hashes are constexpr, so they are ready whenever it runs.
const bool kIsScripted = [] {
  AnimatorScript::Add(AnimatorStimulus::Trigger(kOpenWindow), kWindowOpened);
  AnimatorScript::Add(AnimatorStimulus::Trigger(kCloseWindow), kWindowClosed);
  return true;
}();

}  // namespace

void DealsMenuButtonVariant::OnCreated() {
  DealButtonVariant::OnCreated();
  ButtonAnimator->AddListener(kWindowOpened, {this, [this] { WindowOpened(); }});
  ButtonAnimator->AddListener(kWindowClosed, {this, [this] { WindowClosed(); }});
  TouchDetector->ClickedOutside += {this, [this] { ClickedOutside(); }};
}

void DealsMenuButtonVariant::OpenMenuView() {
  ButtonAnimator->SetTrigger(kOpenWindow);
  TouchDetector->SetAsSelected();
}

void DealsMenuButtonVariant::CloseMenuView() {
  // Withdraws an open request that is still pending, so that it cannot open the window after the
  // close.
  ButtonAnimator->ResetTrigger(kOpenWindow);
  ButtonAnimator->SetTrigger(kCloseWindow);
}

void DealsMenuButtonVariant::SetViewDisplay(bool isEnabled, Action onClick) {
  DisabledTooltip->Owner().SetActive(!isEnabled);
  // While disabled, the given onClick is dropped, so enabling the button later needs a new call
  // with the action.
  ResubscribeToClick(isEnabled ? std::move(onClick) : Action{this, [this] { DisabledTooltip->ShowToolTip(); }});
  Show();
  ButtonAnimator->SetBool("Disabled", !isEnabled);
  TouchDetector->SetEnabled(isEnabled);
}

}  // namespace qs::offers
