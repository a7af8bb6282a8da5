/*
 * Folds a panel on its button, refreshes it by a countdown in OnUpdate, and fills its tables of
 * properties. PropertyRows pairs the text of a row with the function that supplies it, so that a
 * later Refresh can write the current values.
 */
#include "client/features/qa/overlay/ui/overlay_panel.h"

#include "engine/device/device.h"
#include "engine/platform.h"

namespace qs::qa {

void OverlayPanel::OnCreated() {
  ShowOrHideButton->Clicked += {this, &OverlayPanel::ShowOrHide};
  for (const auto& each : ObjectsToDisableWhenHidden) each->SetActive(true);
  const bool isDebugBuild = Platform::Get<IDevice>().Facts.IsDebugBuild;
  for (const auto& each : ProductionBuildWarnings) each->SetActive(!isDebugBuild);
}

void OverlayPanel::OnUpdate(float seconds) {
  // After a refresh, frames of 0.25 s refresh again at the fifth, as exactly 0 still returns. The
  // overshoot is dropped, so one long frame brings one refresh, not several.
  _secondsToRefresh -= seconds;
  if (_secondsToRefresh >= 0) return;
  _secondsToRefresh = 1;
  Refresh();
}

void OverlayPanel::ShowOrHide() {
  Refresh();
  // Each object flips its own state, and the button shows that of the last one. OnCreated
  // activates them all so that they start out alike.
  for (const auto& each : ObjectsToDisableWhenHidden) {
    each->SetActive(!each->IsActive());
    ShowOrHideButtonText->SetText(each->IsActive() ? "<" : ">");
  }
}

void PropertyRows::Add(std::span<const Property> properties, GameObject& parent, const PropertyView& original) {
  for (const Property& each : properties) Add(each, parent, original);
}

void PropertyRows::Add(const Property& property, GameObject& parent, const PropertyView& original) {
  const PropertyView& row = Instantiate(original, &parent);
  row.HeaderText->SetText(std::string(property.Label) + ":");
  row.ValueText->SetText("n/a");
  // A row without a source is not stored, so Refresh never calls a null pointer.
  if (property.Value) _rows.push_back({&*row.ValueText, property.Value});
}

void PropertyRows::Refresh() const {
  for (const Row& each : _rows) each.Shown->SetText(each.Value());
}

}  // namespace qs::qa
