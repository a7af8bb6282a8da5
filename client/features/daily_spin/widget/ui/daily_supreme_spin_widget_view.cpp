/*
 * Carries out what the presenter decides by switching the widget's objects on and off, and passes
 * the button's click on as an event.
 */
#include "client/features/daily_spin/widget/ui/daily_supreme_spin_widget_view.h"

#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::daily_spin {
namespace {

// The constant exists for the effect of its initializer. The parts become children of the root, so
// that switching the root off hides them together.
[[maybe_unused]] const bool kHasWidgetSkeleton =
    FinishSkeleton<DailySupremeSpinWidgetView>([](DailySupremeSpinWidgetView& view) {
      for (GameObject* each : {view.SpinReadyMarker.Get(), view.DiamondsPanel.Get(), &view.WidgetButton->Owner(),
                               &view.DiamondsTooltip->Owner()}) {
        each->SetParent(view.Root.Get());
      }
    });

}  // namespace

void DailySupremeSpinWidgetView::Initialize() {
  WidgetButton->Clicked += {this, [this] { OpenDailySpin(); }};
}

void DailySupremeSpinWidgetView::SetWidgetVisible(bool isInCooldown) {
  Root->SetActive(true);
  // A cooldown takes away just the marker; the widget stays visible and can still be opened.
  SpinReadyMarker->SetActive(!isInCooldown);
  _isVisible = true;
}

void DailySupremeSpinWidgetView::HideWidget() {
  Root->SetActive(false);
  _isVisible = false;
}

void DailySupremeSpinWidgetView::SetDiamondsPanelVisible(bool isVisible) { DiamondsPanel->SetActive(isVisible); }

void DailySupremeSpinWidgetView::ShowTooltip() {
  DiamondsTooltip->Owner().SetActive(true);
  DiamondsTooltip->ShowToolTip();
}

}  // namespace qs::daily_spin
