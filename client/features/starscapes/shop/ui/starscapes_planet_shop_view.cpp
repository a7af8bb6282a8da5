/*
 * Shows one card per planet and turns clicks on the cards into events of the view. ShowPlanets has
 * to run first, since the balance updates, the switching of buttons and the search for a card all
 * work on the cards it fetched.
 */
#include "client/features/starscapes/shop/ui/starscapes_planet_shop_view.h"

#include <algorithm>
#include <utility>

#include "client/core/utils/screen/rect_transform_extensions.h"

namespace qs::starscapes {

// A price equal to the balance counts as affordable. With locked planets at 50, 30 and 20 and 30
// gems, the result is the one at 30; with 10 gems it is the one at 50, the first in the list and
// not the cheapest.
std::shared_ptr<Planet> ChoosePlanetToFocus(const PlanetList& planets, std::int64_t gems) {
  std::shared_ptr<Planet> first;
  for (const auto& each : planets) {
    if (each->IsUnlocked()) continue;
    if (each->Cost() <= gems) return each;
    if (!first) first = each;
  }
  return first;
}

void StarscapesPlanetShopView::Initialize() {
  BaseClosableView::Initialize();
  _zarnelButton->Clicked += {this, &StarscapesPlanetShopView::OnZarnelClicked};
}

void StarscapesPlanetShopView::OnZarnelClicked() {
  // Goes off before the event is raised, so a second click can't raise it again until
  // SetButtonsInteractableStatus switches the button back on.
  _zarnelButton->Interactable = false;
  ZarnelButtonClicked();
}

void StarscapesPlanetShopView::ShowPlanets(std::int64_t gems, const PlanetList& planets) {
  // The exchange empties the member before the old cards go back, so it never refers to cards that
  // were returned.
  _planetItemViewProvider->ReturnViews(std::exchange(_cards, {}));
  _cards = _planetItemViewProvider->GetViews(static_cast<int>(planets.size()));
  for (std::size_t i = 0; i < planets.size(); ++i) {
    PlanetItemView& card = *_cards[i];
    card.ConfigurePlanet(planets[i]);
    card.PlanetBuyButtonClicked += {this, [this](const auto& planet) { PurchasePlanetClicked(planet); }};
    card.BuyGemsButtonClicked += {this, [this] { BuyGemsButtonClicked(); }};
  }
  UpdatePlanets(gems);
  // The cards get their places at the end of the frame.
  if (const auto focused = ChoosePlanetToFocus(planets, gems)) {
    // The lambda holds the planet, not its card: the cards may have been replaced by then, and
    // ScrollToPlanet does nothing if it finds none.
    StartRoutine(utils::RectTransformExtensions::ExecuteAfterFrameEnds({this, [=, this] { ScrollToPlanet(focused); }}));
  }
}

void StarscapesPlanetShopView::ScrollToPlanet(const std::shared_ptr<Planet>& planet) {
  if (const auto* card = FindCard(*planet)) {
    utils::ScrollRectExtensions::SnapToElementHorizontal(*_scrollRect, card->Rect());
  }
}

void StarscapesPlanetShopView::UpdatePlanets(std::int64_t gems) {
  for (auto* each : _cards) each->SetGems(gems);
}

void StarscapesPlanetShopView::SetButtonsInteractableStatus(bool isInteractable) {
  for (const auto* each : {&CloseButton, &_miniGameButton, &_zarnelButton}) (*each)->Interactable = isInteractable;
  _starscapesTopBarWidgetView->SetButtonsInteractableStatus(isInteractable);
  for (auto* each : _cards) each->SetInteractivity(isInteractable);
}

PlanetItemView* StarscapesPlanetShopView::FindCard(const Planet& planet) const {
  // Compares addresses, so another object describing the same planet isn't found.
  const auto found = std::ranges::find_if(_cards, [&](const auto* each) { return each->GetPlanet().get() == &planet; });
  return found == _cards.end() ? nullptr : *found;
}

}  // namespace qs::starscapes
