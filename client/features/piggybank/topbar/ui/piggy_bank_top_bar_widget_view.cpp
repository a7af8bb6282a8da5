/*
 * Shows one bank's icon and plays its contribution animation and overflow particles. Initialise
 * ties the widget to a bank, whose updates then refresh the icon. Hiding the object resets what an
 * interrupted animation leaves behind.
 */
#include "client/features/piggybank/topbar/ui/piggy_bank_top_bar_widget_view.h"

#include <utility>

#include "client/gui/views/transition_animation_utility.h"

namespace qs::piggybank {
namespace {

constexpr const char* kContribution = "ContributionAnimation";
constexpr const char* kContributionFinished = "ContributionAnimationFinished";

// The constant exists for its initialiser, which registers the script for the trigger during
// static initialisation.
[[maybe_unused]] const bool kContributesWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Trigger(kContribution), kContributionFinished);
  return true;
}();

}  // namespace

void PiggyBankTopBarWidgetView::OnCreated() { _contribution = Make<views::TransitionAnimationUtility>(*_animator); }

void PiggyBankTopBarWidgetView::Initialise(std::shared_ptr<IPiggyBank> bank,
                                           std::shared_ptr<const PiggyBanksIconSource> icons) {
  // An equal Action is built on each call, so that the one added earlier can be removed. The bank
  // must not be null, and the icon is updated last because it needs both fields.
  const Action update{this, &PiggyBankTopBarWidgetView::UpdateIcon};
  if (_bank) _bank->Updated -= update;
  _bank = std::move(bank);
  _bank->Updated += update;
  _icons = std::move(icons);
  UpdateIcon();
}

void PiggyBankTopBarWidgetView::UpdateIcon() { Icon->SetSprite(_icons->GetSprite(*_bank)); }

void PiggyBankTopBarWidgetView::ShowProgress(bool overflows) {
  // A contribution for a hidden widget is dropped, not kept for later.
  if (!IsLive()) return;
  if (overflows) OverflowParticles->Play();
  // A running animation is not triggered again, though the particles above still play.
  if (!_contribution->IsActive())
    _contribution->SetTrigger(kContribution, utils::AnimatorProperty(kContributionFinished));
}

// The animation ends with the object, and its last events never come.
void PiggyBankTopBarWidgetView::OnDisabled() {
  // Otherwise the helper would go on waiting for the finish event, and later contributions would
  // not move the picture.
  _contribution->Dispose();
  ResetSortingLayer();
}

}  // namespace qs::piggybank
