/*
 * Runs the steps that the bottom bar's features share: waiting for the feature flags, taking over
 * a new button, and dropping it again. SetupView gives the feature its button and records whether
 * it is shown; UpdateActiveState compares against that record.
 */
#include "client/features/lobby/bottom_bar/impl/bottom_bar_feature.h"

#include "base/enum_name.h"
#include "base/log/log.h"
#include "client/core/app/feature_flags_model.h"
#include "client/features/lobby/bottom_bar/lobby_bottom_bar_model.h"

namespace qs::lobby {

void BottomBarFeatureBase::Initialize() {
  _featureFlagsModel.AreFeatureFlagsAvailable().Bind(
      Callback<bool>(this, &BottomBarFeatureBase::OnFeatureFlagsAvailable));
}

void BottomBarFeatureBase::OnFeatureFlagsAvailable(bool areAvailable) {
  if (!areAvailable) return;
  _featureFlagsModel.AreFeatureFlagsAvailable().UnBind(
      Callback<bool>(this, &BottomBarFeatureBase::OnFeatureFlagsAvailable));
  CheckFeatureAvailability();
}

void BottomBarFeatureBase::SetupView() {
  _button = _viewProvider->GetButton<BottomBarFeatureButtonBase>(FeatureType());
  if (!_button) return;
  if (!CanUse(*_button)) {
    Log::Error(this, "The bottom bar button for type: {0} has the wrong class", EnumName(FeatureType()));
    // The button is given up before it is hidden, so later refreshes and clicks find none.
    return std::exchange(_button, nullptr)->SetActive(false);
  }
  // Init runs with _button already set, so it may refresh the button. The flag is set first, which
  // keeps Init from running twice.
  if (!std::exchange(_isInitialised, true)) Init();
  _button->Clicked += {this, &BottomBarFeatureBase::OnClicked};
  _isActive = GetButtonActiveState();
  _button->SetActive(_isActive);
  UpdateBadgeVisibility();
}

void BottomBarFeatureBase::ClearView() {
  if (const auto button = std::exchange(_button, nullptr)) button->Remove();
}

void BottomBarFeatureBase::UpdateActiveState(bool isActive) {
  if (isActive != _isActive) _bottomBarModel.ReloadFeatureButtons();
}

void BottomBarFeatureBase::OnClicked() {
  if (_button) Click(*_button->SourceLocation);
}

}  // namespace qs::lobby
