/*
 * Filters the hub's icons by charm type and keeps the sections and the empty message in step. The
 * chosen type is remembered, so that it still holds when the icons are set up again.
 */
#include "client/features/charms/hub/ui/charms_hub_charms_panel_view.h"

#include <utility>

#include "client/features/tutorials/journey_view/canvas_tutorial_element.h"
#include "engine/scene/game_object.h"

namespace qs::charms {

void CharmsHubCharmsPanelView::SetupFilters(const std::vector<std::string>& types) {
  AllCharmsFilterButton->OnClick += {this, [this] { ShowCharmsIconsOfType(""); }};
  AllCharmsFilterButton->SetAsSelected();
  for (const std::string& type : types) {
    auto& filter = FilterButton.Create(&*FiltersParent);
    filter.Icon->SetSprite(TypesConfiguration->GetAsset(type));
    filter.ToggleButton->SetToggleGroup(&*FilterButtonToggleGroup);
    // Captures the type by value, as the click comes long after the loop's reference has ended.
    filter.ToggleButton->OnClick += {this, [this, type] { ShowCharmsIconsOfType(type); }};
  }
}

void CharmsHubCharmsPanelView::ShowCharmsIconsOfType(std::string type) {
  _shownType = std::move(type);
  int owned = 0;
  int notOwned = 0;
  for (const auto& each : Icons()) {
    const bool isShown = _shownType.empty() || each->CharmType() == _shownType;
    each->Owner().SetActive(isShown);
    if (isShown) ++(each->IsOwned() ? owned : notOwned);
  }
  ShowSections(owned, notOwned);
}

void CharmsHubCharmsPanelView::CheckVisibilitySections(int ownedCount, int notOwnedCount) {
  // The counts passed in know nothing of the filter, so the icons are counted again for the chosen
  // type.
  if (!_shownType.empty()) return ShowCharmsIconsOfType(_shownType);
  ShowSections(ownedCount, notOwnedCount);
}

void CharmsHubCharmsPanelView::ShowSections(int ownedCount, int notOwnedCount) {
  // Names the base class on purpose: a virtual call would land in the override above and, with a
  // filter on, never end.
  CharmsPanelView::CheckVisibilitySections(ownedCount, notOwnedCount);
  NoCharmsMessage->SetActive(ownedCount == 0 && notOwnedCount == 0);
}

void CharmsHubCharmsPanelView::SetupTutorialIcon() {
  if (Icons().empty()) return;
  Icons().front()->Owner().Add<tutorials::VisibleTutorialElement>().Initialize(
      tutorials::TutorialEvent::CharmsDisplayOwned, 0);
}

}  // namespace qs::charms
